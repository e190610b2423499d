#pragma once

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

// The hero no longer meets the object on its hex.
void LeaveHex(Engine::World& world, Engine::Entity object);
// Takes the platform from the object that it has opened. Null when there is none.
Engine::Entity DetachUnlocker(Engine::World& world, Engine::Entity lockable);

}  // namespace Varnholt::Common
