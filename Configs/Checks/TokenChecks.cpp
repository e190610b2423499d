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
  return given;
}

}  // namespace

std::set<std::string> FindTokensOfQuests(const GameConfig& config) {
  std::set<std::string> tokens;
  const VisitValue collect = [&](const std::string&, const Engine::Field& field, const Engine::Type&,
                                 const void* value) {
    if (field.Name == "Token") tokens.insert(*static_cast<const std::string*>(value));
    if (field.Name != "ScenarioId") return;
    const ScenarioConfig* const scene =
        config.ScenariosConfig.GetScenarioById(*static_cast<const std::string*>(value));
    if (scene) WalkData(ScenarioConfig::Description(), scene, "", collect);
  };
  if (const QuestLineConfig* const quests = config.QuestTreeConfig.GetLine(QuestTreeConfig::MainLine))
    WalkData(QuestLineConfig::Description(), quests, "", collect);
  VisitRewards(config,
               [&](const std::string&, const ItemAmountSerializable& reward) { tokens.erase(reward.Data); });
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    for (const HexConfig& hex : map->HexField) tokens.erase(hex.OnUnlockHexToken);
  }
  return tokens;
}

void CheckTokens(const GameConfig& config, Problems& problems) {
  const std::set<std::string> given = FindGivenTokens(config);
  const auto check = [&](std::string_view place, const std::string& token) {
    if (!token.empty() && !given.contains(token)) problems.Add(place, "nothing gives the token {}", token);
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
  check("ShopConfig", config.ShopConfig.FreeDealsNotificationStartToken);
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
