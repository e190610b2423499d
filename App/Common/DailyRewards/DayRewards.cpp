#include "App/Common/DailyRewards/DayRewards.h"

#include <algorithm>

#include "App/Common/Components/Features.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Saves/FeatureSaves.h"
#include "Configs/Features/DailyRewardFeatureConfig.h"
#include "Configs/Lookup.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {
namespace {

C_DayReward CreateDayReward(const DayRewardConfig& day, const std::vector<std::string>& collectedBefore) {
  const bool isUnique =
      day.UniqueReward.ItemType != ItemType::None &&
      std::find(collectedBefore.begin(), collectedBefore.end(), day.UniqueRewardId) == collectedBefore.end();
  return {.DayIndex = day.Day,
          .Id = isUnique ? day.UniqueRewardId : day.CommonRewardId,
          .ItemAmount = ToRewardItem(isUnique ? day.UniqueReward : day.CommonReward),
          .IsUnique = isUnique};
}

}  // namespace

void GenerateDayRewardEntities(Engine::World& world, const std::vector<DayRewardConfig>& days,
                               const std::vector<std::string>& uniqueRewardsOfEarlierCycles,
                               const std::vector<DayRewardSerializable>& collected, bool isPaid) {
  for (const DayRewardConfig& day : days) {
    C_DayReward reward = CreateDayReward(day, uniqueRewardsOfEarlierCycles);
    const DayRewardSerializable* const record =
        FindFirst(collected, &DayRewardSerializable::DayRewardId, reward.Id);
    reward.IsPaid = isPaid;
    reward.IsCollected = record;
    const Engine::Entity entity = world.Create("DayReward_" + reward.Id);
    world.Add<C_ObjectId>(entity,
                          {record ? record->ObjectId : Engine::ObjectId::Make(world.GetClock().UtcNow())});
    world.Add<C_DayReward>(entity, std::move(reward));
  }
}

void DestroyDayRewardEntities(Engine::World& world) {
  for (auto [entity, reward] : world.Query<const C_DayReward>()) world.Destroy(entity);
}

std::vector<std::string> GetCollectedRewardIds(Engine::World& world) {
  std::vector<std::string> ids;
  for (auto [entity, reward] : world.Query<const C_DayReward>()) {
    if (reward.IsCollected) ids.push_back(reward.Id);
  }
  return ids;
}

}  // namespace Varnholt::Common
