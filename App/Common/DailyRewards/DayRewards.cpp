#include "App/Common/DailyRewards/DayRewards.h"

#include <algorithm>

#include "App/Common/Components/Features.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Saves/FeatureSaves.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "Configs/Features/DailyRewardFeatureConfig.h"
#include "Configs/Lookup.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

C_DayReward CreateDayReward(const DayRewardConfig& day, const std::vector<std::string>& collectedBefore,
                            bool isPaid) {
  const bool isUnique =
      day.UniqueReward.ItemType != ItemType::None &&
      std::find(collectedBefore.begin(), collectedBefore.end(), day.UniqueRewardId) == collectedBefore.end();
  return {.DayIndex = day.Day,
          .Id = isUnique ? day.UniqueRewardId : day.CommonRewardId,
          .ItemAmount = ToRewardItem(isUnique ? day.UniqueReward : day.CommonReward),
          .IsPaid = isPaid,
          .IsUnique = isUnique};
}

}  // namespace

void GenerateDayRewardEntities(Engine::World& world, const std::vector<DayRewardConfig>& days,
                               const std::vector<std::string>& uniqueRewardsOfEarlierCycles,
                               const std::vector<DayRewardSerializable>& collected, bool isPaid) {
  for (const DayRewardConfig& day : days) {
    C_DayReward reward = CreateDayReward(day, uniqueRewardsOfEarlierCycles, isPaid);
    const DayRewardSerializable* const record =
        FindFirst(collected, &DayRewardSerializable::DayRewardId, reward.Id);
    reward.IsCollected = record;
    const Engine::Entity entity = world.Create("DayReward_" + reward.Id);
    world.Add<C_ObjectId>(entity,
                          {record ? record->ObjectId : Engine::ObjectId::Make(world.GetClock().UtcNow())});
    world.Add<C_DayReward>(entity, std::move(reward));
  }
}

void RenewDayRewards(Engine::World& world, const DailyRewardFeatureConfig& config,
                     const C_DailyRewardTotal& total) {
  for (auto [entity, reward] : world.Query<C_DayReward>()) {
    const std::vector<DayRewardConfig>& track = reward.IsPaid ? config.Paid : config.Free;
    reward = CreateDayReward(*FindFirst(track, &DayRewardConfig::Day, reward.DayIndex),
                             reward.IsPaid ? total.PaidDaysUniqueCollected : total.FreeDaysUniqueCollected,
                             reward.IsPaid);
  }
}

ItemAmount GetDayGift(Engine::World& world, const C_DayReward& day) {
  if (!day.IsUnique || IsOfUse(world, day.ItemAmount)) return ExchangeOwnedSkin(world, day.ItemAmount);
  const DailyRewardFeatureConfig& calendar = *world.Single<C_DailyRewardConfig>().FeatureConfig;
  const std::vector<DayRewardConfig>& track = day.IsPaid ? calendar.Paid : calendar.Free;
  return ToRewardItem(FindFirst(track, &DayRewardConfig::Day, day.DayIndex)->CommonReward);
}

std::vector<std::string> GetCollectedRewardIds(Engine::World& world) {
  std::vector<std::string> ids;
  for (auto [entity, reward] : world.Query<const C_DayReward>()) {
    if (reward.IsCollected) ids.push_back(reward.Id);
  }
  return ids;
}

bool CanBeCollected(const C_DayReward& day, const C_DailyRewardCurrentCycle& cycle) {
  return !day.IsCollected && day.DayIndex <= cycle.CycleDay && (!day.IsPaid || cycle.CurrentCyclePurchased);
}

int CountDaysForCollect(Engine::World& world, const C_DailyRewardCurrentCycle& cycle) {
  int count = 0;
  for (auto [entity, day] : world.Query<const C_DayReward>()) count += CanBeCollected(day, cycle);
  return count;
}

}  // namespace Varnholt::Common
