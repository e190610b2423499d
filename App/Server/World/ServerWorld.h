#pragma once

#include <memory>

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct GameSerializable;
}

namespace Varnholt::Server {

// A new world of the server, for one map, with its services and all systems. Its first update composes the
// map and gives the world to the managers.
std::unique_ptr<Engine::World> CreateServerWorld(std::shared_ptr<const Common::GameSerializable> save);

}  // namespace Varnholt::Server
