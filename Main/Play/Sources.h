#pragma once

#include <vector>

#include "Engine/Ecs/Entity.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class World;
}

// What gives items on the hero's map, as far as he can go. None is an answer.
namespace Varnholt {

// The nearest deposit that gives one of these items. If all are used up, the nearest of those.
Engine::Entity FindDeposit(Engine::World& world, const std::vector<Common::ItemType>& types);
bool Gives(Engine::World& world, Engine::Entity deposit, const std::vector<Common::ItemType>& types);

// The nearest monster that leaves this item. If all are beaten, one that comes back.
Engine::Entity FindPrey(Engine::World& world, Common::ItemType type);

// The converter that makes this item, or else the trader who has it, or null.
Engine::Entity FindConverter(Engine::World& world, Common::ItemType product);
// How much of its product the converter still has to make.
int CountExpected(Engine::World& world, Engine::Entity converter);

}  // namespace Varnholt
