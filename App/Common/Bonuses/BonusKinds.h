#pragma once

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

// Lets a bonus begin, and end, to do what its kind does.
void StartBonus(Engine::World& world, Engine::Entity bonus, Engine::Entity owner);
void EndBonus(Engine::World& world, Engine::Entity bonus, Engine::Entity owner);

}  // namespace Varnholt::Common
