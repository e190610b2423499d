#pragma once

#include <functional>
#include <map>

#include "Configs/Items/FullIdTag.h"
#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

// How objects of each type are turned off.
using TurnOffRules = std::map<ObjectType, std::function<void(Engine::World&, Engine::Entity)>>;

// On either side: the object is of no more use, and nothing of it bars the way. Gives its platform, which the
// caller has to destroy; null when it has none.
Engine::Entity CloseLockableObject(Engine::World& world, Engine::Entity object);

void TurnOffMapObject(Engine::World& world, const FullIdTag& fullIdTag, const TurnOffRules& rules);

}  // namespace Varnholt::Common
