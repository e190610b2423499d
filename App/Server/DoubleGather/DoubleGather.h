#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// For a while the hero gathers twice as much.
void AddDoubleGather(Engine::World& world);

}  // namespace Varnholt::Server
