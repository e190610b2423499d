#include "Configs/Checks/TokenChecks.h"

#include <set>

#include "Configs/Checks/DataWalk.h"
#include "Configs/Checks/Problems.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/Checks/VisitRewards.h"
#include "Configs/GameConfig.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

std::set<std::string> FindGivenTokens(const GameConfig& config) {
  std::set<std::string> given;
  const VisitValue collect = [&](const std::string&, const Engine::Field& field, const Engine::Type&,
                                 const void* value) {
    if (field.Name == "Token") given.insert(*static_cast<const std::string*>(value));
  };
  WalkData(QuestTreeConfig::Description(), &config.QuestTreeConfig, "", collect);
  for (const std::shared_ptr<ScenarioConfig>& scenario : config.ScenariosConfig.Scenarios)
    WalkData(ScenarioConfig::Description(), scenario.get(), "", collect);
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    for (const HexConfig& hex : map->HexField) given.insert(hex.OnUnlockHexToken);
  }
  VisitRewards(config, [&](const std::string&, const ItemAmountSerializable& reward) {
    if (reward.ItemType == ItemType::Token) given.insert(reward.Data);
  });
  return given;
}

}  // namespace

std::set<std::string> FindTokensAhead(const GameConfig& config) {
  std::set<std::string> ahead = FindGivenTokens(config);
  VisitRewards(config, [&](const std::string& place, const ItemAmountSerializable& reward) {
    const bool isOfStory =
        place.starts_with("QuestTreeConfig") || place.find("RewardsOnUnlock") != place.npos;
    if (!isOfStory) ahead.erase(reward.Data);
  });
  ahead.erase("");
  return ahead;
}

void CheckTokens(const GameConfig& config, Problems& problems) {
  const std::set<std::string> given = FindGivenTokens(config);
  const auto check = [&](std::string_view place, const std::string& token,
                         std::string_view otherwise = "leave it out here") {
    if (!token.empty() && !given.contains(token))
      problems.Add(place, "nothing gives the token {}: let a quest give it, or {}", token, otherwise);
  };
  const FeaturesConfig& features = config.FeaturesConfig;
  check("FeaturesConfig.DoubleGatherFeatureConfig", features.DoubleGatherFeatureConfig.EnableToken);
  check("FeaturesConfig.DailyRewardFeatureConfig", features.DailyRewardFeatureConfig.EnableToken);
  check("FeaturesConfig.RaidsConfig", features.RaidsConfig.EnableToken);
  check("FeaturesConfig.TimeRiftConfig", features.TimeRiftConfig.EnableToken);
  check("PeriodicEventsConfig", config.PeriodicEventsConfig.TimerRewardConfig.EnableToken);
  check("InterstitialsConfig", config.InterstitialsConfig.Token);
  check("AdBannerConfig", config.AdBannerConfig.Token);
  check("SubscriptionConfig", config.SubscriptionConfig.SubscriptionTokenShow);
  if (config.ShopConfig.HasBlock(ShopBlockType::DailyDeals) ||
      config.ShopConfig.HasBlock(ShopBlockType::GearChests))
    check("ShopConfig", config.ShopConfig.FreeDealsNotificationStartToken,
          R"(state "FreeDealsNotificationStartToken": "")");
  for (const std::string& token : config.RateUsConfig.TriggerTokens) check("RateUsConfig", token);
  for (const OfferConfig& offer : config.ShopConfig.Offers) {
    for (const OfferStartTriggerData& trigger : offer.StartTriggersData) {
      if (trigger.TriggerType == OfferStartTriggerType::TokenAdded)
        check("ShopConfig: " + offer.InternalId, trigger.Value);
    }
  }
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    VisitLockables(*map, [&](const std::string& place, const LockableConfig& lockable) {
      for (const ItemAmounts* const list : lockable.AllRequirements()) {
        for (const ItemAmountSerializable& requirement : *list) {
          if (requirement.ItemType == ItemType::Token) check(place, requirement.Data);
        }
      }
    });
  }
}

}  // namespace Varnholt::Common
