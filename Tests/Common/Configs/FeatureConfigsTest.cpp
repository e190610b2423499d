#include <gtest/gtest.h>

#include "Configs/Bonuses/BonusType.h"
#include "Configs/GameConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

QuestTreeConfig Tree(const std::vector<std::vector<int>>& questsOfBlocksOfGroups) {
  QuestTreeConfig tree;
  QuestLineConfig& line = tree.QuestLines.emplace_back();
  for (const std::vector<int>& blocks : questsOfBlocksOfGroups) {
    QuestGroupConfig& group = line.QuestGroups.emplace_back();
    for (const int quests : blocks) group.QuestBlocks.emplace_back().Quests.resize(quests);
  }
  tree.UpdateIndices();
  return tree;
}

TEST(QuestTree, LeadsFromQuestToQuestUntilTheLineEnds) {
  QuestTreeConfig tree = Tree({{2, 1}, {0, 2}});
  tree.QuestLines[0].Name = "MainLine";
  tree.QuestLines[0].QuestGroups[1].Name = "shore";
  tree.QuestLines[0].QuestGroups[1].QuestBlocks[1].Name = "ship";
  QuestLocator locator = QuestLocator::ZeroLocator();
  for (int i = 1; i < 5; ++i) {
    const QuestConfig* const next = tree.GetNextQuest(locator);
    ASSERT_NE(next, nullptr);
    EXPECT_EQ(next, tree.GetQuestConfig(locator));
    EXPECT_EQ(next->GlobalIdx, i);
    EXPECT_EQ(locator.GlobalIdx, i);
  }
  EXPECT_EQ(tree.ToString(locator), "MainLine--4//shore//ship//1");
  EXPECT_EQ(tree.GetNextQuest(locator), nullptr);
  EXPECT_EQ(locator.GlobalIdx, 4);
  EXPECT_EQ(tree.GetQuestConfig(locator), nullptr);
}

TEST(QuestTree, AddsUpThePointsOfPhases) {
  const auto kills = std::make_shared<KillsQuestPhaseConfig>();
  kills->Amount = 3;
  const auto tool = std::make_shared<HasResourceQuestPhaseConfig>();
  tool->Resource = {ItemType::Axe, 2};
  const auto both = std::make_shared<ParallelSubQuestPhaseConfig>();
  both->Quests = {{.Phases = {kills}}, {.Phases = {tool, std::make_shared<ShowDialogQuestPhaseConfig>()}}};
  QuestConfigBase quest{.Phases = {both, kills}};
  EXPECT_EQ(quest.FullQuestProgress(), 7);
}

TEST(Interstitials, ComeMoreOftenTheLongerThePlayerPlays) {
  InterstitialsConfig config;
  config.SessionNumber = 3;
  EXPECT_GT(config.ShowPeriodTimeSpan(45, 5).Days(), 365);
  config.InterstitialDynamicPartConfigsList = {{60, 100}, {0, 300}, {30, 200}};
  EXPECT_EQ(config.ShowPeriodTimeSpan(5, 5).Seconds(), 300);
  EXPECT_EQ(config.ShowPeriodTimeSpan(45, 5).Seconds(), 200);
  EXPECT_EQ(config.ShowPeriodTimeSpan(600, 5).Seconds(), 100);
  EXPECT_EQ(config.ShowPeriodTimeSpan(600, 2).Seconds(), 300);
}

TEST(BonusConfigs, OfOneKindCanBeJoined) {
  const BonusConfig faster{BonusType::MoveSpeed, 1, 1.2f, true};
  const BonusConfig joined = faster + BonusConfig{BonusType::MoveSpeed, 2, 1.3f, true};
  EXPECT_FLOAT_EQ(joined.BonusValue, 1.5f);
  EXPECT_EQ(joined.BonusTime, 3);
  EXPECT_EQ((faster + BonusConfig{BonusType::MoveSpeed, 2, 5}).BonusValue, 1.2f);
}

TEST(Products, AreReplacedByTheirInternalId) {
  IAPProductConfig products(IAPConfig{{{"store.gems", "gems"}}});
  products.SetProductFromSource({.InternalId = "gems", .ProductId = "store.gems_half"});
  products.SetProductFromSource({.InternalId = "gems", .DiscountText = "-50%"});
  products.SetProductFromSource({.InternalId = "unknown"});
  ASSERT_EQ(products.Products.size(), 1u);
  EXPECT_EQ(products.GetByProductId("store.gems_half"), products.GetByInternalId("gems"));
  EXPECT_EQ(products.GetByInternalId(""), nullptr);
}

}  // namespace
}  // namespace Varnholt::Common
