#pragma once

#include <vector>

#include "Engine/Ecs/Entity.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class World;
}

// What gives items on the hero's map, as far as he can go. None is an answer.
namespace Varnholt {

// The nearest that gives one of them; one that is used up, when there is no other.
Engine::Entity FindDeposit(Engine::World& world, const std::vector<Common::ItemType>& types);
bool Gives(Engine::World& world, Engine::Entity deposit, const std::vector<Common::ItemType>& types);

// What makes this.
Engine::Entity FindConverter(Engine::World& world, Common::ItemType product);
// How much of its product is still to come.
int CountExpected(Engine::World& world, Engine::Entity converter);

}  // namespace Varnholt
