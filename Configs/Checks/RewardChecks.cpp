#include "Configs/Checks/RewardChecks.h"

#include <fmt/core.h>

#include <set>

#include "Configs/Checks/Problems.h"
#include "Configs/Checks/VisitRewards.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common {
namespace {

constexpr std::string_view DailyRewards = "FeaturesConfig.DailyRewardFeatureConfig";

void CheckTokens(const FeaturesConfig& features, Problems& problems) {
  std::set<std::string> tokens;
  for (const std::string& token :
       {features.DailyRewardFeatureConfig.EnableToken, features.DoubleGatherFeatureConfig.EnableToken,
        features.RaidsConfig.EnableToken, features.TimeRiftConfig.EnableToken}) {
    if (!token.empty() && !tokens.insert(token).second)
      problems.Add("FeaturesConfig", "two features have the EnableToken {}", token);
  }
}

// What is wrong with the reward; empty when there is such a thing.
std::string FaultOf(const GameConfig& config, const ItemAmountSerializable& reward) {
  if (reward.ItemType == ItemType::Token && reward.Data.empty()) return "Data must name the token";
  if (reward.ItemType == ItemType::Skin && !config.SkinsConfig.GetSkinConfig(reward.Amount))
    return fmt::format("there is no skin {}", reward.Amount);
  if (!StaticCaches::IsItem(StaticCaches::ToolItems, reward.ItemType))
    return reward.Amount > 0 || !HasCount(reward.ItemType) || reward.ItemType == ItemType::None
               ? ""
               : "Amount must be more than 0";
  const auto itemOf = [](const ToolConfig& tool) { return ToItemType(tool.ToolType); };
  const ToolConfig* const tool = FindFirst(config.ToolsConfig.Tools, itemOf, reward.ItemType);
  return tool && tool->GetTierConfig(reward.Amount)
             ? ""
             : fmt::format("{} has no tier {}", Engine::EnumName(reward.ItemType), reward.Amount);
}

void CheckDay(const GameConfig& config, const DayRewardConfig& day, Problems& problems) {
  if (day.CommonReward.ItemType == ItemType::None || day.CommonReward.ItemType == ItemType::Skin) {
    problems.Add(DailyRewards, "{}: what comes in each cycle must be there, and no skin", day.CommonRewardId);
  }
  for (const ItemAmountSerializable* const reward : {&day.UniqueReward, &day.CommonReward}) {
    const std::string& token = config.FeaturesConfig.DoubleGatherFeatureConfig.EnableToken;
    if (reward->ItemType == ItemType::BonusFeature && reward->Data != token)
      problems.Add(DailyRewards, "{}: only {} has a bonus to give", day.CommonRewardId, token);
  }
}

void CheckDailyRewards(const GameConfig& config, Problems& problems) {
  const DailyRewardFeatureConfig& calendar = config.FeaturesConfig.DailyRewardFeatureConfig;
  if (calendar.EnableToken.empty()) return;
  if (calendar.Free.size() != calendar.Paid.size() || calendar.Free.size() < 2)
    problems.Add(DailyRewards, "Free and Paid must be equally long, and last at least two days");
  std::set<std::string> ids;
  for (const std::vector<DayRewardConfig>* track : {&calendar.Free, &calendar.Paid}) {
    for (const DayRewardConfig& day : *track) {
      CheckDay(config, day, problems);
      for (const std::string& id : {day.UniqueRewardId, day.CommonRewardId}) {
        if (!ids.insert(id).second) problems.Add(DailyRewards, "the id {} is there twice", id);
      }
    }
  }
}

void CheckTimerReward(const TimerRewardConfig& timer, Problems& problems) {
  if (timer.Rewards.empty() || timer.TimeInHours <= 0)
    problems.Add("PeriodicEventsConfig.TimerRewardConfig", "it needs TimeInHours and a reward");
}

}  // namespace

void CheckRewards(const GameConfig& config, Problems& problems) {
  CheckTokens(config.FeaturesConfig, problems);
  CheckDailyRewards(config, problems);
  CheckTimerReward(config.PeriodicEventsConfig.TimerRewardConfig, problems);
  VisitRewards(config, [&](const std::string& place, const ItemAmountSerializable& reward) {
    // How much a converter makes is up to each map.
    if (place.starts_with("GameObjectConfigs.Converters")) return;
    if (const std::string fault = FaultOf(config, reward); !fault.empty()) problems.Add(place, "{}", fault);
  });
}

}  // namespace Varnholt::Common
