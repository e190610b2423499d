#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// The client fights; the server takes the wounds over, decides who dies, and heals.
void AddUnitHealth(Engine::World& world);

}  // namespace Varnholt::Server
