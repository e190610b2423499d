#include <set>

#include "Configs/Checks/FeatureChecks.h"
#include "Configs/Checks/Problems.h"
#include "Configs/GameConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"

namespace Varnholt::Common {
namespace {

// Saves find lines, groups and blocks by name.
template <class T>
void CheckNames(std::string_view place, const std::vector<T>& siblings, Problems& problems) {
  std::set<std::string> names;
  for (const T& sibling : siblings) {
    if (sibling.Name.empty() || !names.insert(sibling.Name).second) {
      problems.Add(place, "\"{}\": each needs a Name of its own", sibling.Name);
    }
  }
}

void CheckDialog(const GameConfig& config, std::string_view place, const std::string& id,
                 Problems& problems) {
  if (!config.DialogsConfig.GetDialog(id)) problems.Add(place, "there is no dialogue \"{}\"", id);
}

void CheckPhases(const GameConfig& config, std::string_view place, const QuestConfigBase& quest,
                 Problems& problems) {
  for (const std::shared_ptr<IQuestPhaseConfig>& phase : quest.Phases) {
    if (const auto* const show = dynamic_cast<const ShowDialogQuestPhaseConfig*>(phase.get()))
      CheckDialog(config, place, show->DialogId, problems);
    if (const auto* const wait = dynamic_cast<const WaitingFinishDialogQuestPhaseConfig*>(phase.get()))
      CheckDialog(config, place, wait->DialogId, problems);
    const auto* const run = dynamic_cast<const RunScenarioQuestPhaseConfig*>(phase.get());
    if (run && !config.ScenariosConfig.GetScenarioById(run->ScenarioId))
      problems.Add(place, "there is no scenario \"{}\"", run->ScenarioId);
    if (const auto* const both = dynamic_cast<const ParallelSubQuestPhaseConfig*>(phase.get())) {
      for (const QuestConfigBase& subQuest : both->Quests) CheckPhases(config, place, subQuest, problems);
    }
  }
}

void CheckQuests(const GameConfig& config, Problems& problems) {
  const QuestTreeConfig& tree = config.QuestTreeConfig;
  if (tree.QuestLines.empty() || tree.QuestLines.front().Name != QuestTreeConfig::MainLine ||
      !tree.GetQuestConfig(QuestLocator::ZeroLocator())) {
    problems.Add("QuestTreeConfig", "the first line must be {} and begin with a quest",
                 QuestTreeConfig::MainLine);
  }
  CheckNames("QuestTreeConfig", tree.QuestLines, problems);
  for (const QuestLineConfig& line : tree.QuestLines) {
    CheckNames(fmt::format("QuestTreeConfig: {}", line.Name), line.QuestGroups, problems);
    for (const QuestGroupConfig& group : line.QuestGroups) {
      const std::string place = fmt::format("QuestTreeConfig: {}/{}", line.Name, group.Name);
      CheckNames(place, group.QuestBlocks, problems);
      for (const QuestBlockConfig& block : group.QuestBlocks) {
        for (const QuestConfig& quest : block.Quests) {
          CheckPhases(config, fmt::format("{}/{}: {}", place, block.Name, quest.DescriptionKey), quest,
                      problems);
        }
      }
    }
  }
}

void CheckDailyRewards(const DailyRewardFeatureConfig& config, Problems& problems) {
  constexpr std::string_view Place = "FeaturesConfig.DailyRewardFeatureConfig";
  if (config.Free.size() != config.Paid.size()) problems.Add(Place, "Free and Paid must be equally long");
  std::set<std::string> ids;
  for (const std::vector<DayRewardConfig>* track : {&config.Free, &config.Paid}) {
    for (const DayRewardConfig& day : *track) {
      for (const std::string& id : {day.UniqueRewardId, day.CommonRewardId}) {
        if (!ids.insert(id).second) problems.Add(Place, "the id {} is there twice", id);
      }
    }
  }
}

void CheckProducts(const GameConfig& config, Problems& problems) {
  const IAPProductConfig products(config.DefaultIAPConfig);
  const auto check = [&](std::string_view place, const std::string& id) {
    if (!id.empty() && !products.GetByInternalId(id))
      problems.Add(place, "DefaultIAPConfig has no product {}", id);
  };
  const ShopConfig& shop = config.ShopConfig;
  for (const HardCurrencyPurchaseConfig& pack : shop.HardCurrencyShopBlockConfig.HardCurrencyPurchases) {
    if (!pack.IsAds) check("ShopConfig.HardCurrencyShopBlockConfig", pack.IAPId);
  }
  for (const SkipitPurchaseConfig& pack : shop.SkipitShopBlockConfig.Configs)
    check("ShopConfig.SkipitShopBlockConfig", pack.IAPId);
  for (const StyleTokenPurchaseConfig& pack : shop.StyleTokensShopBlockConfig.StyleTokenPurchaseConfigs)
    check("ShopConfig.StyleTokensShopBlockConfig", pack.RealPriceProductId);
  for (const OfferConfig& offer : shop.Offers) check("ShopConfig.Offers", offer.InternalId);
  check("ShopConfig.NoAdsOfferConfig", shop.NoAdsOfferConfig.InternalId);
  check("SubscriptionConfig.ProductId", config.SubscriptionConfig.ProductId);
  for (const SkinConfig& skin : config.SkinsConfig.Configs)
    check("SkinsConfig.Configs", skin.RealPriceProductId);
}

void CheckRewards(const GameConfig& config, Problems& problems) {
  const TimerRewardConfig& timer = config.PeriodicEventsConfig.TimerRewardConfig;
  if (timer.Rewards.empty() || timer.TimeInHours <= 0)
    problems.Add("PeriodicEventsConfig.TimerRewardConfig", "it needs TimeInHours and a reward");
  for (const GearConfig& gear : config.GearsConfig.Gears) {
    if (gear.BonusType != BonusType::None &&
        config.BonusesConfig.GetBonusConfigsByType(gear.BonusType).empty()) {
      problems.Add(fmt::format("GearsConfig: {}", Engine::EnumName(gear.GearType)),
                   "BonusesConfig.Bonuses must have {}", Engine::EnumName(gear.BonusType));
    }
  }
}

}  // namespace

void CheckFeatures(const GameConfig& config, Problems& problems) {
  CheckQuests(config, problems);
  CheckDailyRewards(config.FeaturesConfig.DailyRewardFeatureConfig, problems);
  CheckRewards(config, problems);
  CheckProducts(config, problems);
}

}  // namespace Varnholt::Common
