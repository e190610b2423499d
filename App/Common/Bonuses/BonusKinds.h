#pragma once

#include <vector>

#include "Engine/Ecs/Entity.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

// The bonuses that work now, the oldest first: those of the owner, or without an owner those of the whole
// world.
std::vector<Engine::Entity> BonusesOf(Engine::World& world, Engine::Entity owner);

// Lets a bonus begin, and end, to do what its kind does.
void StartBonus(Engine::World& world, Engine::Entity bonus, Engine::Entity owner);
void EndBonus(Engine::World& world, Engine::Entity bonus, Engine::Entity owner);

}  // namespace Varnholt::Common
