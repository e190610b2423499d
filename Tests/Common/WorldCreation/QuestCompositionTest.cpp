#include <gmock/gmock.h>

#include "App/Common/Components/Features.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Quests/QuestUtils.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Tests/Common/TestGame.h"

namespace Varnholt::Common {
namespace {

// A main line of three groups, each with blocks of 2 and 3 quests. The second one is the planet's.
struct QuestComposition : testing::Test {
  SmallContent Content;

  QuestComposition() {
    std::vector<QuestGroupConfig>& groups = Content.Config.QuestTreeConfig.QuestLines[0].QuestGroups;
    groups.clear();
    for (const std::string name : {"A", "B", "C"}) {
      groups.push_back({.Name = name,
                        .QuestBlocks = {{.Name = "First", .Quests = std::vector<QuestConfig>(2)},
                                        {.Name = "Second", .Quests = std::vector<QuestConfig>(3)}}});
    }
    groups[1].EventOrPlanetName = "Planet";
    Content.Config.PlanetsConfig.Planets[0].ProgressCoeff = 0.5f;
    Content.Config.QuestTreeConfig.UpdateIndices();
  }
};

TEST_F(QuestComposition, AnActiveQuestIsFoundByItsNamesAndMeasuresThePlanet) {
  struct Case {
    QuestLocatorSerializable Names;
    int GlobalIdx;
    float Progress;
    bool IsActive;
  };
  // The planet on which the hero stands is always open.
  Content.Config.PlanetsConfig.Planets[0].Locations = {"elsewhere"};
  for (const Case& c : std::vector<Case>{
           {{}, 0, 0, false},
           {{"MainLine", "B", "Second", 1}, 8, 0.5f * 3 / 5, true},
           {{"MainLine", "C", "First", 0}, 10, 0.5f, true},
           // The block was longer when the game was saved.
           {{"MainLine", "A", "First", 7}, 1, 0, false},
       }) {
    TestGame game(Content);
    game.Save.ActiveQuest = QuestSerializable{.QuestLocator = c.Names};
    game.Save.TimeRiftSerializable.RestartAmount = 2;
    game.Step();
    const QuestLocator active = GetActiveQuestLocator(game.Client.World);
    EXPECT_EQ(active.GlobalIdx, c.GlobalIdx);
    EXPECT_EQ(active.GlobalIdxForAnalytics, c.GlobalIdx + 120000);
    const C_PlanetProgress& planet = game.Client.World.Single<C_PlanetProgress>();
    EXPECT_FLOAT_EQ(planet.CurrentProgress, c.Progress);
    EXPECT_EQ(planet.IsActive, c.IsActive);
  }
}

TEST_F(QuestComposition, APlanetStaysOpenWhenANewOneLeadsBackFromIt) {
  Content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[1].QuestBlocks[0].Quests[0].DescriptionKey =
      "land";
  TestGame game(Content);
  game.Save.ActiveQuest = QuestSerializable{.QuestLocator = {"MainLine", "A", "First", 0}, .Done = {"land"}};
  game.Step();
  EXPECT_TRUE(game.Client.World.Single<C_PlanetProgress>().IsActive);
}

TEST_F(QuestComposition, SubQuestsGoOnWhereTheyWere) {
  const auto phase = std::make_shared<ParallelSubQuestPhaseConfig>();
  phase->Quests.resize(2);
  Content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0].QuestBlocks[0].Quests[0].Phases = {phase};
  TestGame game(Content);
  const Engine::ObjectId lost = Engine::ObjectId::Make(game.Clock.UtcNow());
  const Engine::ObjectId kept = Engine::ObjectId::Make(game.Clock.UtcNow());
  game.Save.ActiveQuest = QuestSerializable{.SubQuests = {lost, kept}};
  game.Save.AllQuests = {{.ObjectId = kept, .State = QuestState::Completed, .ProgressPoints = 3}};
  game.Step();
  ASSERT_EQ(game.Server.At<CS_SubQuest>("ActiveQuest").size(), 1u);
  EXPECT_EQ(game.Server.At<C_QuestState>("SubQuest_1").State, QuestState::Completed);
  EXPECT_EQ(game.Server.At<C_QuestLocator>("SubQuest_1").Locator.SubQuestIdx, 1);
}

}  // namespace
}  // namespace Varnholt::Common
