#include "Configs/Checks/ReleaseCheck.h"

#include <gmock/gmock.h>

#include "Tests/Common/SmallContent.h"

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
  std::swap(next.Map.Chests, next.Cave.Chests);
  EXPECT_THAT(FindMissingIds(next.Config, last.Config).Lost, IsEmpty());
  EXPECT_THAT(FindMissingIds(next.Config, last.Config).Gone, IsEmpty());

  next.Cave.Chests.clear();
  next.Map.ResourceDeposits[0].Id = 8;
  next.Map.HexField.pop_back();
  next.Map.Workbenches.clear();
  next.Config.SkinsConfig.Configs.clear();
  next.Config.ScenariosConfig.Scenarios.clear();
  const MissingIds missing = FindMissingIds(next.Config, last.Config);
  EXPECT_THAT(missing.Lost, ElementsAre("SkinsConfig: 0", "maps/map: hex 0_1", "maps/map: workbench forge"));
  EXPECT_THAT(missing.Gone, ElementsAre("scenarios/Gift", "maps/map: deposit 1", "maps/map: chest beach"));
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
