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

bool HasTier(const ToolsConfig& tools, const ItemAmountSerializable& reward) {
  const auto itemOf = [](const ToolConfig& tool) { return ToItemType(tool.ToolType); };
  const ToolConfig* const tool = FindFirst(tools.Tools, itemOf, reward.ItemType);
  return tool && tool->GetTierConfig(reward.Amount);
}

bool IsRarity(const std::string& data) {
  constexpr int Best = static_cast<int>(RarityType::Legendary);
  return data.empty() || (data.size() == 1 && data[0] >= '0' && data[0] <= '0' + Best);
}

// What is wrong with the reward, wherever it is given; empty when there is such a thing.
std::string FaultOf(const GameConfig& config, const ItemAmountSerializable& reward) {
  const auto& [type, amount, data] = reward;
  const ItemTraits& traits = TraitsOf(type);
  if (type == ItemType::None) return "ItemType must say what it is";
  if (!traits.IsGift) return fmt::format("{} is nothing that can be given", Engine::EnumName(type));
  if (type == ItemType::Token && data.empty()) return "Data must name the token";
  if (type == ItemType::Skin && !config.SkinsConfig.GetSkinConfig(amount))
    return fmt::format("there is no skin {}", amount);
  if (type == ItemType::Skin && amount == config.SubscriptionConfig.StaticRewards.SkinId)
    return "the club takes its outfit back from all who are no members: give another skin";
  if (traits.Class == ItemClass::Tiered && !HasTier(config.ToolsConfig, reward))
    return fmt::format("{} has no tier {}", Engine::EnumName(type), amount);
  if (traits.Class == ItemClass::TieredStackable && !IsRarity(data))
    return "Data must be the rarity of the gear, from 0 for a common to 4 for a legendary one";
  return amount > 0 || !traits.HasCount ? "" : "Amount must be more than 0";
}

void CheckReward(const GameConfig& config, const std::string& place, ItemAmountSerializable reward,
                 Problems& problems) {
  // A day without one gives the common reward from the first time on.
  if (place.ends_with("UniqueReward") && reward.ItemType == ItemType::None) return;
  // How much a converter makes is up to each map.
  if (place.starts_with("GameObjectConfigs.Converters")) reward.Amount = 1;
  std::string fault = FaultOf(config, reward);
  if (reward.ItemType == ItemType::BonusFeature && !place.starts_with(DailyRewards))
    fault = "only the calendar gives the bonus of a feature";
  if (!fault.empty()) problems.Add(place, "{}", fault);
}

// Who has it already would get nothing. Only an outfit turns into its price, if it has one.
void CheckRepeated(const SkinsConfig& skins, const std::string& place, const ItemAmountSerializable& reward,
                   Problems& problems) {
  if (!TraitsOf(reward.ItemType).IsHadOnce || !IsShown(place, reward)) return;
  const bool isSkin = reward.ItemType == ItemType::Skin;
  const SkinConfig* const skin = isSkin ? skins.GetSkinConfig(reward.Amount) : nullptr;
  if (skin && skin->InGamePriceUnlock.Amount > 0) return;
  problems.Add(place, "it comes again and again, and who has it gets nothing: {}",
               isSkin ? "the skin needs an InGamePriceUnlock, which he gets instead"
                      : "give something that can be counted");
}

void CheckDay(const GameConfig& config, const DayRewardConfig& day, Problems& problems) {
  const ItemType common = day.CommonReward.ItemType;
  if (common == ItemType::None || TraitsOf(common).IsHadOnce) {
    problems.Add(DailyRewards, "{}: what comes in each cycle must be there, and no skin, tool or token",
                 day.CommonRewardId);
  }
  for (const ItemAmountSerializable* const reward : {&day.UniqueReward, &day.CommonReward}) {
    const std::string& token = config.FeaturesConfig.DoubleGatherFeatureConfig.EnableToken;
    if (reward->ItemType != ItemType::BonusFeature || (!token.empty() && reward->Data == token)) continue;
    problems.Add(DailyRewards, "{}: {}", day.CommonRewardId,
                 token.empty() ? "there is no double gathering to give: it has no EnableToken"
                               : fmt::format("only {} has a bonus to give", token));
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
  if (timer.EnableToken.empty() && timer.Rewards.empty()) return;
  if (timer.Rewards.empty() || timer.TimeInHours <= 0)
    problems.Add("PeriodicEventsConfig.TimerRewardConfig", "it needs TimeInHours and a reward");
}

}  // namespace

void CheckRewards(const GameConfig& config, Problems& problems) {
  CheckDailyRewards(config, problems);
  CheckTimerReward(config.PeriodicEventsConfig.TimerRewardConfig, problems);
  VisitRewards(config, [&](const std::string& place, const ItemAmountSerializable& reward) {
    CheckReward(config, place, reward, problems);
  });
  VisitRepeatedRewards(config, [&](const std::string& place, const ItemAmountSerializable& reward) {
    CheckRepeated(config.SkinsConfig, place, reward, problems);
  });
}

}  // namespace Varnholt::Common
