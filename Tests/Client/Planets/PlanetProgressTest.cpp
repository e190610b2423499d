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
  content.Config.QuestTreeConfig.UpdateIndices();
  const int groupIdx = static_cast<int>(lines[0].QuestGroups.size()) - 1;

  TestGame game(content);
  game.Step();
  AddPlanetProgress(game.Client.World);
  const C_PlanetProgress& planet = game.Client.At<C_PlanetProgress>("Planet_1_second");
  EXPECT_FALSE(planet.IsActive);
  for (const int quest : {0, 3}) {
    game.SendToClient(
        SetActiveQuestNetworkMessage{{.LineIdx = 0, .GroupIdx = groupIdx, .BlockIdx = 0, .QuestIdx = quest}});
    game.Step();
    EXPECT_TRUE(planet.IsActive);
    EXPECT_FLOAT_EQ(planet.CurrentProgress, static_cast<float>(quest) / 4);
  }
}

}  // namespace
}  // namespace Varnholt::Client
