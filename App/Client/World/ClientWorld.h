#pragma once

#include <memory>

namespace Engine {
class World;
}

namespace Varnholt::Client {

// A new world of the client, for one map. It has all steps of an update, its services, and the entities that
// only the client knows; the systems that compose the map, show it and play on it are still to be added.
//
// With the first update that finds the map composed, the managers get the world.
std::unique_ptr<Engine::World> CreateClientWorld();

}  // namespace Varnholt::Client
