#pragma once

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

// The hero's body goes where he went.
void UpdateHeroColliders(Engine::World& world, Engine::Entity hero);

}  // namespace Varnholt::Common
