#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// What the server has shown and opened appears and opens here, one after the other: first the hex rises, then
// comes what stands on it.
void AddLockableSystems(Engine::World& world);

}  // namespace Varnholt::Client
