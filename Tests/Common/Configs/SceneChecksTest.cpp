#include <gmock/gmock.h>

#include "Tests/Common/Configs/ContentCheckTest.h"

namespace Varnholt::Common {
namespace {

std::shared_ptr<IScenarioPhaseConfig> LetPass(const FullIdTag& obstacle) {
  const auto phase = std::make_shared<SetCollidersActivity_ScenarioPhaseConfig>();
  phase->FullIdTag = obstacle;
  return phase;
}

const std::vector<Breach> SceneBreaches{
    {"scenarios/scene: a scene gives resources once, with its last phase",
     [](SmallContent& content) {
       AddScene(content, {std::make_shared<GiveResourceFromObject_ScenarioPhaseConfig>(),
                          std::make_shared<WaitingForSeconds_ScenarioPhaseConfig>()});
     }},
    {"scenarios/scene: WaitingFinishDialog hello needs a ShowDialog hello before it",
     [](SmallContent& content) {
       const auto wait = std::make_shared<WaitingFinishDialog_ScenarioPhaseConfig>();
       wait->DialogId = "hello";
       AddScene(content, {wait, Say("hello")});
     }},
    {"scenarios/scene: SetCollidersActivity lets the hero pass map/Obstacle/wall only until the next start",
     [](SmallContent& content) {
       AddScene(content, {LetPass({"map", ObjectType::Obstacle, "wall"})});
     }},
    {"scenarios/scene: it waits for hex 0_1, which may be closed for long",
     [](SmallContent& content) { AddButton(content, AddScene(content, {WaitForLand()})); }},
};
INSTANTIATE_TEST_SUITE_P(OfScenes, ContentCheckFinds, testing::ValuesIn(SceneBreaches));

TEST(ContentCheck, ScenesMayOpenAWayForGoodAndWaitForTheirOwnLand) {
  SmallContent content;
  content.Config.GameObjectConfigs.StateableObstacles = {{.States = {{.HasCollider = true}, {}}}};
  const FullIdTag& plant =
      content.Map.StateableObstacles.emplace_back(On<StateableObstacleConfig>({0, 0})).FullIdTag;
  content.Map.CompleteTags();
  const auto wither = std::make_shared<ChangeStateableObstacleState_ScenarioPhaseConfig>();
  wither->FullIdTag = plant;
  wither->StateIdx = 1;
  ForSale(content).OnUnlockScenario.Asset = AddScene(content, {WaitForLand(), LetPass(plant), wither});
  EXPECT_THAT(CheckContent(content.Config, content.Tiles), testing::IsEmpty());
}

}  // namespace
}  // namespace Varnholt::Common
