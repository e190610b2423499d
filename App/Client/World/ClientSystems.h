#pragma once

#include <memory>
#include <string>

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct GameSerializable;
}

namespace Varnholt::Client {

// The systems of the client's world, in the three steps in which a map comes up. Each feature adds its own.

// Systems that make the entities of a map.
void AddCompositionSystems(Engine::World& world, std::shared_ptr<const Common::GameSerializable> save,
                           const std::string& previousMapId);
// Systems that give the entities their views.
void AddViewBuilders(Engine::World& world);
// Systems of what happens in play.
void AddPlaySystems(Engine::World& world);

}  // namespace Varnholt::Client
