#include "Configs/Checks/ReleaseCheck.h"

#include <gmock/gmock.h>

#include "Tests/Common/SmallContent.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The last release has two maps with a chest on each, and a workbench.
struct Release : SmallContent {
  Release() {
    Map.Workbenches.emplace_back().FullIdTag.Id = "forge";
    Map.Chests.emplace_back().FullIdTag.Id = "beach";
    Cave.Id = "cave";
    Cave.HexField = {Hex({0, 0})};
    Cave.Chests.emplace_back().FullIdTag.Id = "nook";
  }
  MapConfig& Cave = *Config.MapConfigs.emplace_back(std::make_shared<MapConfig>());
};

TEST(ReleaseCheck, NamesWhatPlayersWouldLose) {
  Release last, next;
  last.Config.ScenariosConfig.Scenarios = {std::make_shared<ScenarioConfig>(ScenarioConfig{"Gift"})};
  next.Config.ScenariosConfig = last.Config.ScenariosConfig;
  EXPECT_THAT(FindMissingIds(next.Config, last.Config).Lost, IsEmpty());
  EXPECT_THAT(FindMissingIds(next.Config, last.Config).Gone, IsEmpty());

  next.Map.Chests.clear();
  next.Map.ResourceDeposits[0].Id = 8;
  next.Map.HexField.pop_back();
  next.Map.Workbenches.clear();
  next.Config.SkinsConfig.Configs.clear();
  next.Config.ScenariosConfig.Scenarios.clear();
  const MissingIds missing = FindMissingIds(next.Config, last.Config);
  EXPECT_THAT(missing.Lost, ElementsAre("SkinsConfig: 0", "maps/map: hex 0_1", "maps/map: workbench forge"));
  EXPECT_THAT(missing.Gone, ElementsAre("scenarios/Gift", "maps/map: deposit 1", "maps/map: chest beach"));
}

// Saves know things by their map.
TEST(ReleaseCheck, NamesWhatHasMovedToAnotherMap) {
  const Release last;
  Release next;
  std::swap(next.Map.Workbenches, next.Cave.Workbenches);
  EXPECT_THAT(FindMissingIds(next.Config, last.Config).Lost, ElementsAre("maps/map: workbench forge"));
}

TEST(ReleaseCheck, NamesProductsThatTheStoreCallsOtherwise) {
  Release last, next;
  last.Config.DefaultIAPConfig.Products = {{.ProductId = "store.club", .InternalId = "club"},
                                           {.ProductId = "store.gems", .InternalId = "gems"}};
  last.Config.DefaultIAPConfig.Products[0].Type = ProductType::Subscription;
  next.Config.DefaultIAPConfig = last.Config.DefaultIAPConfig;
  for (ProductData& product : next.Config.DefaultIAPConfig.Products) product.ProductId += "_2";
  EXPECT_THAT(FindMissingIds(next.Config, last.Config).Lost, ElementsAre("DefaultIAPConfig: store.club"));
  next.Config.DefaultIAPConfig.Products.push_back({"store.club", "old_club", ProductType::Subscription});
  EXPECT_THAT(FindMissingIds(next.Config, last.Config).Lost, IsEmpty());
}

TEST(ReleaseCheck, NamesWhatWasBoughtStepByStepAndWhatBuysNothing) {
  Release last;
  const Release next;
  last.Config.ToolsConfig.Tools[0].Tiers.emplace_back();
  last.Config.BonusesConfig.TieredBonuses[TieredBonusType::TimeRiftHP].TieredConfig = {{.Tier = 1}};
  last.Config.FeaturesConfig.DailyRewardFeatureConfig.Paid.emplace_back();
  last.Map.HexField.back().UnlockPrice.push_back({ItemType::StyleToken, 5});
  last.Map.HexField.back().PlatformUnlockRequirements.push_back({ItemType::HeroLevel, 5});
  last.Config.ShopConfig.GearChestsConfig.Chests = {{.KeyType = ItemType::RareChestKey}};
  EXPECT_THAT(
      FindMissingIds(next.Config, last.Config).Lost,
      ElementsAre(testing::StartsWith("ToolsConfig: "), "BonusesConfig.TieredBonuses: TimeRiftHP of tier 1",
                  "FeaturesConfig.DailyRewardFeatureConfig.Paid: day 1",
                  "StyleToken: nothing asks for it any more", "RareChestKey: nothing asks for it any more"));
}

TEST(ReleaseCheck, NamesQuestsThatPlayersDoNotMeet) {
  const auto release = [](const std::vector<std::string>& keys) {
    SmallContent content;
    std::vector<QuestConfig>& quests =
        content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0].QuestBlocks[0].Quests;
    quests.clear();
    for (const std::string& key : keys) quests.emplace_back().DescriptionKey = key;
    return content.Config;
  };
  const GameConfig last = release({"a", "b", "c", "d"});
  EXPECT_THAT(FindSkippedQuests(release({"a", "b", "x", "c", "d"}), last), ElementsAre("x"));
  EXPECT_THAT(FindSkippedQuests(release({"a", "x", "b", "c", "y", "z", "d"}), last), ElementsAre("x"));
  EXPECT_THAT(FindMovedQuests(release({"a", "x", "b", "c", "d"}), last), IsEmpty());
  EXPECT_THAT(FindMovedQuests(release({"a", "d", "b", "c"}), last), ElementsAre("d: players on b, c"));
}

TEST(ReleaseCheck, NamesAMissingMapOnce) {
  const Release last;
  const SmallContent next;
  const MissingIds missing = FindMissingIds(next.Config, last.Config);
  EXPECT_THAT(missing.Lost, testing::Contains(testing::StartsWith("maps/cave")).Times(1));
  EXPECT_THAT(missing.Gone, ElementsAre("maps/map: chest beach"));
}

}  // namespace
}  // namespace Varnholt::Common
