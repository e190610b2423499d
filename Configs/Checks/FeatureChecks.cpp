#include "Configs/Checks/FeatureChecks.h"

#include <algorithm>
#include <set>

#include "Configs/Checks/BonusChecks.h"
#include "Configs/Checks/GearChecks.h"
#include "Configs/Checks/PhaseChecks.h"
#include "Configs/Checks/Problems.h"
#include "Configs/Checks/QuestChecks.h"
#include "Configs/Checks/RaidChecks.h"
#include "Configs/Checks/RewardChecks.h"
#include "Configs/Checks/SceneChecks.h"
#include "Configs/Checks/ShopChecks.h"
#include "Configs/Checks/SubscriptionCheck.h"
#include "Configs/Checks/TimeRiftChecks.h"
#include "Configs/Checks/TokenChecks.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Common {
namespace {

void CheckBlock(const std::string& place, const std::vector<QuestConfig>& quests, Problems& problems) {
  if (quests.empty()) problems.Add(place, "it needs Quests");
  for (size_t i = 0; i < quests.size(); ++i) {
    if (quests[i].Phases.empty())
      problems.Add(place, "Quests[{}] \"{}\" needs Phases, or it is over at once", i,
                   quests[i].DescriptionKey);
    if (quests[i].DescriptionKey.empty())
      problems.Add(place, "Quests[{}] needs a DescriptionKey, by which saves know it", i);
  }
}

void CheckQuests(const QuestTreeConfig& tree, Problems& problems) {
  if (tree.QuestLines.empty() || tree.QuestLines.front().Name != QuestTreeConfig::MainLine ||
      !tree.GetQuestConfig(QuestLocator::ZeroLocator())) {
    problems.Add("QuestTreeConfig", "the first line must be {} and begin with a quest",
                 QuestTreeConfig::MainLine);
  }
  for (size_t i = 1; i < tree.QuestLines.size(); ++i)
    problems.Add("QuestTreeConfig: " + tree.QuestLines[i].Name,
                 "nobody ever gets to these quests: make them QuestBlocks of {}", QuestTreeConfig::MainLine);
  // Saves find lines, groups and blocks by name.
  CheckNames("QuestTreeConfig", tree.QuestLines, problems);
  for (const QuestLineConfig& line : tree.QuestLines) {
    CheckNames(fmt::format("QuestTreeConfig: {}", line.Name), line.QuestGroups, problems);
    for (const QuestGroupConfig& group : line.QuestGroups) {
      const std::string place = fmt::format("QuestTreeConfig: {}/{}", line.Name, group.Name);
      CheckNames(place, group.QuestBlocks, problems);
      if (group.QuestBlocks.empty()) problems.Add(place, "it needs QuestBlocks");
      for (const QuestBlockConfig& block : group.QuestBlocks)
        CheckBlock(fmt::format("{}/{}", place, block.Name), block.Quests, problems);
    }
  }
}

// An arrow needs a place of its own, also over what has one.
void CheckPointers(const GameConfig& config, Problems& problems) {
  const QuestTreeConfig& tree = config.QuestTreeConfig;
  QuestLocator locator = QuestLocator::ZeroLocator();
  while (const QuestConfig* const quest = tree.GetQuestConfig(locator)) {
    for (const FullIdTag& pointer : quest->Pointers) {
      const auto hasPoint = [&](const std::shared_ptr<MapConfig>& map) {
        return map->GetMapPointConfigForQuestPointerByFullId(pointer) != nullptr;
      };
      if (std::none_of(config.MapConfigs.begin(), config.MapConfigs.end(), hasPoint)) {
        problems.Add(fmt::format("QuestTreeConfig: {}", quest->DescriptionKey), "no map has the MapPoint {}",
                     pointer.ToString());
      }
    }
    tree.GetNextQuest(locator);
  }
}

// A dialogue that shows nothing never ends, and the scene behind it never begins.
void CheckDialogs(const std::vector<DialogConfig>& dialogs, Problems& problems) {
  CheckNames("DialogsConfig.Dialogs", dialogs, problems, &DialogConfig::Id);
  for (const DialogConfig& dialog : dialogs) {
    if (dialog.Nodes.empty()) problems.Add("DialogsConfig: " + dialog.Id, "it needs Nodes, or it never ends");
  }
}

void CheckDoubleGather(const DoubleGatherFeatureConfig& feature, Problems& problems) {
  constexpr std::string_view Place = "FeaturesConfig.DoubleGatherFeatureConfig.BonusConfig";
  if (feature.EnableToken.empty()) return;
  if (feature.BonusConfig.BonusTime <= 0)
    problems.Add(Place, "BonusTime must be more than 0: the player buys so many seconds");
  if (feature.BonusConfig.BonusValue <= 1)
    problems.Add(Place, "BonusValue must be more than 1, or he would not get more");
}

// Until the first part begins, it holds all the same.
void CheckInterstitials(const InterstitialsConfig& ads, Problems& problems) {
  const auto check = [&](const std::string& field, const std::vector<InterstitialDynamicPartConfig>& parts) {
    const auto isFirst = [](const auto& part) { return part.StartTimeInMinutes <= 0; };
    if (!parts.empty() && std::ranges::none_of(parts, isFirst))
      problems.Add("InterstitialsConfig." + field,
                   "one needs the StartTimeInMinutes 0; its CooldownInSeconds is the time without ads");
    if (std::ranges::any_of(parts, [](const auto& part) { return part.CooldownInSeconds <= 0; }))
      problems.Add("InterstitialsConfig." + field,
                   "CooldownInSeconds: leave it above 0; for a game without these ads, state \"CanBeShown\": "
                   "false beside this list");
  };
  check("InterstitialDynamicPartConfigsList", ads.InterstitialDynamicPartConfigsList);
  for (const auto& [campaign, parts] : ads.InterstitialDynamicPartConfigsByCampaignName)
    check("InterstitialDynamicPartConfigsByCampaignName: " + campaign, parts);
}

}  // namespace

void CheckFeatures(const GameConfig& config, const TileRegistry& tiles, Problems& problems) {
  CheckQuests(config.QuestTreeConfig, problems);
  CheckDialogs(config.DialogsConfig.Dialogs, problems);
  CheckPhases(config, problems);
  CheckPointers(config, problems);
  CheckScenes(config, tiles, problems);
  CheckStory(config, tiles, problems);
  CheckTokens(config, problems);
  CheckRewards(config, problems);
  CheckTimeRift(config, problems);
  CheckSubscription(config, problems);
  CheckDoubleGather(config.FeaturesConfig.DoubleGatherFeatureConfig, problems);
  CheckInterstitials(config.InterstitialsConfig, problems);
  CheckBonuses(config, problems);
  CheckGear(config, problems);
  CheckShop(config, problems);
  CheckRaids(config, problems);
}

}  // namespace Varnholt::Common
