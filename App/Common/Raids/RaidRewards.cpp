/*
 * Works out what a raid pays and how many of its monsters are dead. One calculation, an increase
 * in percent, serves both the list of rewards and the question whether an increase is worth
 * offering, so the two agree.
 */
#include "App/Common/Raids/RaidRewards.h"

#include <algorithm>
#include <cmath>

#include "App/Common/Components/Map.h"
#include "App/Common/Components/Raids.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Items/RewardItem.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Raids/RaidsConfig.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

ItemAmount IncreaseRaidReward(const ItemAmount& reward, int percents) {
  // Items without a count have no amount to scale and come back unchanged.
  if (!HasCount(reward.ItemType)) return reward;
  // For 15 percent on 10 this is 115 * 10 / 100 = 11.5, which becomes 12.
  const float increased = (static_cast<float>(percents) + 100) * static_cast<float>(reward.Amount) / 100;
  return {reward.ItemType, static_cast<int>(std::ceil(increased)), reward.Data};
}

bool GrowsRaidReward(const RaidLevelConfig& level, int percents) {
  return std::ranges::any_of(level.Rewards, [&](const ItemAmountSerializable& reward) {
    const ItemAmount item = ToRewardItem(reward);
    // Rounding up lets a small increase count: 1 percent on 1 gives 1.01 and so 2.
    return IncreaseRaidReward(item, percents).Amount > item.Amount;
  });
}

std::vector<ItemAmount> ListRaidRewards(const RaidLevelConfig& level, const C_RaidsRewardBonus* bonus) {
  std::vector<ItemAmount> rewards;
  for (const ItemAmountSerializable& reward : level.Rewards)
    rewards.push_back(IncreaseRaidReward(ToRewardItem(reward), bonus ? bonus->BonusPercents : 0));
  return rewards;
}

int CountKilledMonsters(Engine::World& world) {
  const std::vector<MonsterConfig>& monsters = world.Single<C_CurrentMapConfig>().MapConfig->Monsters;
  std::ptrdiff_t alive = 0;
  for (auto [monster, state, config] : world.Query<const C_MonsterState, const C_MonsterConfig>()) {
    // Configs are compared by address, so a living monster from outside the map's list takes
    // nothing off. With 10 listed and 3 of them living, 7 are dead.
    if (state.State != MonsterState::WasDead)
      alive += std::ranges::count(monsters, config.Config, [](const MonsterConfig& one) { return &one; });
  }
  return static_cast<int>(std::ssize(monsters) - alive);
}

}  // namespace Varnholt::Common
