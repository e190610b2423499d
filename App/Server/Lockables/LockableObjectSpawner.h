#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// Lockable objects with a guard: it wakes when they come into view, and once they are open it dies for good.
void AddLockableObjectSpawner(Engine::World& world);

}  // namespace Varnholt::Server
