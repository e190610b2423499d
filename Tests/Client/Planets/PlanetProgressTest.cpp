#include "App/Client/Planets/PlanetProgressSync.h"

#include <gtest/gtest.h>

#include "App/Common/Components/Features.h"
#include "App/Common/Messages/QuestMessages.h"
#include "Tests/Common/TestGame.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

TEST(PlanetProgress, OpensTheWayToEachPlanetInItsTurn) {
  SmallContent content;
  PlanetConfig second = content.Config.PlanetsConfig.Planets[0];
  second.Id = "second";
  second.Index = 1;
  second.Locations.clear();
  content.Config.PlanetsConfig.Planets.push_back(second);
  QuestGroupConfig group;
  group.Name = group.EventOrPlanetName = "second";
  group.QuestBlocks.resize(1);
  group.QuestBlocks[0].Quests.resize(4);
  std::vector<QuestLineConfig>& lines = content.Config.QuestTreeConfig.QuestLines;
  lines[0].QuestGroups.push_back(group);
  group.Name = "second part";
  lines[0].QuestGroups.push_back(group);
  content.Config.QuestTreeConfig.UpdateIndices();

  TestGame game(content);
  game.Step();
  AddPlanetProgress(game.Client.World);
  const C_PlanetProgress& planet = game.Client.At<C_PlanetProgress>("Planet_1_second");
  EXPECT_FALSE(planet.IsActive);
  // The last quest leads back to the first planet.
  for (const auto& [group, quest, done] : {std::tuple(1, 0, 0), {1, 3, 3}, {2, 1, 5}, {0, 1, 5}}) {
    game.SendToClient(
        SetActiveQuestNetworkMessage{{.LineIdx = 0, .GroupIdx = group, .BlockIdx = 0, .QuestIdx = quest}});
    game.Step();
    EXPECT_TRUE(planet.IsActive);
    EXPECT_FLOAT_EQ(planet.CurrentProgress, static_cast<float>(done) / 8);
  }
}

}  // namespace
}  // namespace Varnholt::Client
