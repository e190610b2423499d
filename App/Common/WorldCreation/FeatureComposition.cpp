#include <set>

#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Components/Statistics.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Components/Views.h"
#include "App/Common/DailyRewards/DayRewards.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/WorldCreation/CompositionSteps.h"
#include "App/Common/WorldCreation/MapObjectBuilder.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Common {
namespace {

void CompositeDoubleGather(const MapEntityGeneratorParameters& parameters) {
  const DoubleGatherSerializable& saved = parameters.GameSerializable.DoubleGather;
  MapObjectBuilder feature(parameters, "DoubleGatherFeature");
  feature.Register(saved);
  feature.AddOff(C_WaitViewTag{});
  feature.Add(
      C_Duration{{parameters.GameConfig.FeaturesConfig.DoubleGatherFeatureConfig.BonusConfig.BonusTime}},
      C_CalculatableValueDirtyTag{});
  feature.Add(C_DoubleGatherFeature{
      .IsAvailable = saved.IsAvailable, .IsUsedOnce = saved.IsUsedOnce, .LastAdsTime = saved.LastAdsTime});
  feature.SaveIfNew();
}

void CompositeTimeRift(const MapEntityGeneratorParameters& parameters) {
  const TimeRiftSerializable& saved = parameters.GameSerializable.TimeRiftSerializable;
  MapObjectBuilder rift(parameters, "TimeRift");
  rift.Register(saved);
  C_TimeRiftFeatureData data{saved.IsEnabled, saved.CurrentBonusTiers, saved.RestartAmount};
  for (const auto& [type, prices] :
       parameters.GameConfig.FeaturesConfig.TimeRiftConfig.TieredBonusPriceConfigs)
    data.CurrentBonusTiers.try_emplace(type, 0);
  rift.Add(C_TimeRiftTag{}, std::move(data));
  rift.SaveIfNew();
}

void CompositeGears(const MapEntityGeneratorParameters& parameters) {
  const GearGeneralSerializable& saved = parameters.GameSerializable.GearGeneralSerializable;
  MapObjectBuilder gears(parameters, "GearGeneral");
  gears.Register(saved);
  gears.Add(C_GearGeneralTag{});
  gears.AddSwitched(C_NewGearsAvailable{}, saved.NewGearsAvailable);
  gears.SaveIfNew();
}

void CompositeSubscription(const MapEntityGeneratorParameters& parameters) {
  const SubscriptionSerializable& saved = parameters.GameSerializable.SubscriptionSerializable;
  MapObjectBuilder subscription(parameters, "Subscription");
  subscription.Register(saved);
  subscription.Add(C_SubscriptionTag{}, C_SubscriptionConfig{&parameters.GameConfig.SubscriptionConfig},
                   C_SubscriptionInfo{saved.FirstTimeBonusApplied, saved.SubscriptionExpireDate,
                                      saved.DailyRewardReceivedLastTimeDate},
                   C_SubscriptionShowCounter{saved.ShowCount});
  subscription.AddSwitched(C_SubscriptionActiveTag{}, saved.IsActive);
  subscription.SaveIfNew();
}

void CompositeStartedScenarios(const MapEntityGeneratorParameters& parameters) {
  const StartedScenariosSerializable& saved = parameters.GameSerializable.StartedScenariosSerializable;
  EntityBuilder scenarios(parameters.World, "StartedScenarios");
  scenarios.AddObjectId(saved.ObjectId);
  scenarios.Add(C_StartedScenariosData{saved.ScenarioIds});
}

void CompositeTimerReward(const MapEntityGeneratorParameters& parameters) {
  const TimerRewardSerializable& saved = parameters.GameSerializable.TimerReward;
  EntityBuilder reward(parameters.World, "TimerReward");
  reward.AddObjectId(saved.ObjectId);
  // The time is unset until the player gets his first reward.
  reward.Add(C_TimerReward{saved.CurrentIndex}, C_TargetTime{saved.RewardTime});
}

std::vector<ItemAmount> FindGiftsOfLostDays(Engine::World& world, const DailyRewardSerializable& saved,
                                            const std::vector<DayRewardSerializable>& collected) {
  std::set<std::string> known;
  for (auto [entity, day] : world.Query<const C_DayReward>()) known.insert(day.Id);
  for (const DayRewardSerializable& day : collected) known.insert(day.DayRewardId);
  std::vector<ItemAmount> gifts;
  for (const DueGiftSerializable& gift : saved.DueGifts)
    if (!known.contains(gift.DayRewardId)) gifts.push_back(gift.ItemAmount);
  return gifts;
}

void CompositeDailyRewards(const MapEntityGeneratorParameters& parameters) {
  const DailyRewardSerializable& saved = parameters.GameSerializable.DailyRewardSerializable;
  const std::vector<DayRewardSerializable>& collected = parameters.GameSerializable.DayRewardsSerializable;
  const DailyRewardFeatureConfig& config = parameters.GameConfig.FeaturesConfig.DailyRewardFeatureConfig;
  GenerateDayRewardEntities(parameters.World, config.Free, saved.FreeDaysUniqueCollected, collected, false);
  GenerateDayRewardEntities(parameters.World, config.Paid, saved.PaidDaysUniqueCollected, collected, true);
  const int lastDay = std::max(static_cast<int>(config.Free.size()) - 1, 0);
  const C_DailyRewardCurrentCycle cycle{std::min(saved.CycleDay, lastDay), saved.CurrentCyclePurchased};
  EntityBuilder rewards(parameters.World, "DailyRewards");
  rewards.AddObjectId(saved.ObjectId);
  rewards.Add(C_DailyRewardConfig{&config}, cycle,
              C_DailyRewardTotal{saved.FreeDaysUniqueCollected, saved.PaidDaysUniqueCollected,
                                 saved.FreeCyclesPassed, saved.PaidCyclesPassed, saved.AdvanceDayTime,
                                 saved.IsAvailable, FindGiftsOfLostDays(parameters.World, saved, collected)},
              C_DailyRewardDaysForCollect{CountDaysForCollect(parameters.World, cycle)});
}

void RestoreStatistics(const MapEntityGeneratorParameters& parameters) {
  const StatisticSerializable& saved = parameters.GameSerializable.Statistics;
  EntityBuilder totals(parameters.World, parameters.World.SingleEntity<C_StatisticsContainerTag>());
  totals.AddObjectId(saved.ObjectId);
  std::vector<CS_Statistic> statistics;
  for (const StatisticElement& total : saved.Statistics) statistics.push_back({total.Type, total.Amount});
  totals.Add(std::move(statistics));
}

}  // namespace

void CompositeFeatures(const MapEntityGeneratorParameters& parameters) {
  CompositeDoubleGather(parameters);
  CompositeTimeRift(parameters);
  CompositeGears(parameters);
  CompositeSubscription(parameters);
  CompositeStartedScenarios(parameters);
  CompositeTimerReward(parameters);
  CompositeDailyRewards(parameters);
  RestoreStatistics(parameters);
}

}  // namespace Varnholt::Common
