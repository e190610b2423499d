#pragma once

#include "Vocabulary/ItemAmount.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

// Fractions are rounded up.
ItemAmount IncreaseRaidReward(const ItemAmount& reward, int percents);

// Counts the dead among the monsters with which the current map begins.
int CountKilledMonsters(Engine::World& world);

}  // namespace Varnholt::Common
