#pragma once

#include <vector>

#include "Vocabulary/ItemAmount.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

struct C_RaidsRewardBonus;
struct RaidLevelConfig;

// Fractions are rounded up.
ItemAmount IncreaseRaidReward(const ItemAmount& reward, int percents);

// Whether such an increase brings the hero anything.
bool GrowsRaidReward(const RaidLevelConfig& level, int percents);

// What the hero gets for this raid, with the increase that he has got for it.
std::vector<ItemAmount> ListRaidRewards(const RaidLevelConfig& level, const C_RaidsRewardBonus* bonus);

// Counts the dead among the monsters with which the current map begins.
int CountKilledMonsters(Engine::World& world);

}  // namespace Varnholt::Common
