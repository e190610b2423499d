#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Keeps up with how many ads the server says are left.
void AddAdsSystems(Engine::World& world);

}  // namespace Varnholt::Client
