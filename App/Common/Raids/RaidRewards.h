#pragma once

#include "Vocabulary/ItemAmount.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

// What is broken of a piece counts as a whole one.
ItemAmount IncreaseRaidReward(const ItemAmount& reward, int percents);

// Of the monsters that the current map begins with.
int CountKilledMonsters(Engine::World& world);

}  // namespace Varnholt::Common
