#include <gmock/gmock.h>

#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Tests/Common/Configs/ContentCheckTest.h"

namespace Varnholt::Common {
namespace {

std::shared_ptr<IScenarioPhaseConfig> LetPass(const FullIdTag& obstacle) {
  const auto phase = std::make_shared<SetCollidersActivity_ScenarioPhaseConfig>();
  phase->FullIdTag = obstacle;
  return phase;
}

// A button on the first hex begins a scene that does this to the object.
template <class Phase>
void ActOn(SmallContent& content, FullIdTag Phase::*object, ObjectType type, std::string id = "1") {
  const auto phase = std::make_shared<Phase>();
  (*phase).*object = {id.empty() ? "" : "map", type, id};
  AddButton(content, AddScene(content, {phase}));
}

void AddPlant(SmallContent& content) {
  content.Config.GameObjectConfigs.StateableObstacles = {{.States = {{.HasCollider = true}, {}}}};
  content.Map.StateableObstacles.push_back(On<StateableObstacleConfig>({0, 0}));
}

std::shared_ptr<IScenarioPhaseConfig> WalkTo(const glm::vec3& place) {
  const auto phase = std::make_shared<WalkHeroTo_ScenarioPhaseConfig>();
  phase->Position = place;
  return phase;
}

const std::vector<Breach> SceneBreaches{
    {"scenarios/scene: a scene gives resources once, with its last phase",
     [](SmallContent& content) {
       AddScene(content, {std::make_shared<GiveResourceFromObject_ScenarioPhaseConfig>(),
                          std::make_shared<WaitingForSeconds_ScenarioPhaseConfig>()});
     }},
    {"scenarios/scene: it would give its resources each time that the hero comes to map",
     [](SmallContent& content) {
       content.Map.MapProperties.DefaultStartPlanetScenario.Asset =
           AddScene(content, {std::make_shared<GiveResourceFromObject_ScenarioPhaseConfig>()});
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
    {"scenarios/scene: map has no land to walk on at [0, 0, 50], where it leaves the hero",
     [](SmallContent& content) {
       AddButton(content, AddScene(content, {WalkTo({0, 0, 50})}));
     }},
    {"scenarios/scene: map has no land to walk on at [0, 0, 50], where it leaves the hero",
     [](SmallContent& content) {
       MapProperties& properties = content.Map.MapProperties;
       properties.IsNeedLandingModule = true;
       properties.HeroToPosition = {0, 0, 50};
       properties.ChangedPlanetTemplateScenario.Asset = AddScene(content, {WalkTo({})});
     }},
    {"the scene scene leaves the hero at [0, 0, 8], where no open land is",
     [](SmallContent& content) {
       FirstPhase<RunScenarioQuestPhaseConfig>(content).ScenarioId =
           AddScene(content, {WalkTo({0, 0, 8})})->Id;
     }},
};
INSTANTIATE_TEST_SUITE_P(OfScenes, ContentCheckFinds, testing::ValuesIn(SceneBreaches));

const std::vector<Breach> PhaseBreaches{
    {"map/Chest/1: only lockable objects and stateable obstacles can leave the map",
     [](SmallContent& content) {
       content.Map.Chests = {On<MapChestConfig>({0, 0})};
       ActOn(content, &TurnoffMapObject_ScenarioPhaseConfig::FullIdTag, ObjectType::Chest);
     }},
    {"map/InteractionButton/1: only monsters do that",
     [](SmallContent& content) {
       ActOn(content, &EnableMonster_ScenarioPhaseConfig::MonsterId, ObjectType::InteractionButton);
     }},
    {"map/StateableObstacle/1: its TransformsAdditionalConfig has no place 0",
     [](SmallContent& content) {
       AddPlant(content);
       ActOn(content, &ChangeObstaclePosition_ScenarioPhaseConfig::ObstacleFullIdTag,
             ObjectType::StateableObstacle);
     }},
    {"map/StateableObstacle/1: it has no state 0",
     [](SmallContent& content) {
       AddPlant(content);
       content.Config.GameObjectConfigs.StateableObstacles[0].States.clear();
       ActOn(content, &ChangeStateableObstacleState_ScenarioPhaseConfig::FullIdTag,
             ObjectType::StateableObstacle);
     }},
    {"map/LockableObject/1: it needs an InteractionAreaScenario",
     [](SmallContent& content) {
       AddDoor(content, "1");
       auto& show = FirstPhase<SetInteractionAreaVisibilityOnObjectQuestPhaseConfig>(content);
       show.ObjectFullId = {"map", ObjectType::LockableObject, "1"};
       show.IsVisible = true;
     }},
    {"scenarios/scene.Phases[0]: the camera cannot find map/ResourceDeposit/1: name the hex",
     [](SmallContent& content) {
       ActOn(content, &SetCameraStaticTargetActivity_ScenarioPhaseConfig::FullIdTag,
             ObjectType::ResourceDeposit);
     }},
    {"scenarios/scene: the camera cannot find map/Hex/0_0 from moon: name something on that map",
     [](SmallContent& content) {
       MapConfig& moon = *content.Config.MapConfigs.emplace_back(std::make_shared<MapConfig>());
       moon.Id = "moon";
       const auto look = std::make_shared<SetCameraStaticTargetActivity_ScenarioPhaseConfig>();
       look->FullIdTag = {"map", ObjectType::Hex, "0_0"};
       moon.MapProperties.ChangedPlanetScenario.Asset = AddScene(content, {look});
     }},
    {"the scene scene looks at moon/Hex/0_0, but no way leads to moon yet",
     [](SmallContent& content) {
       content.Config.MapConfigs.emplace_back(std::make_shared<MapConfig>())->Id = "moon";
       const auto look = std::make_shared<SetCameraStaticTargetActivity_ScenarioPhaseConfig>();
       look->FullIdTag = {"moon", ObjectType::Hex, "0_0"};
       FirstPhase<RunScenarioQuestPhaseConfig>(content).ScenarioId = AddScene(content, {look})->Id;
     }},
    {"scenarios/scene.Phases[0].MonsterId: it must be stated",
     [](SmallContent& content) {
       ActOn(content, &EnableMonster_ScenarioPhaseConfig::MonsterId, ObjectType::Monster, "");
     }},
    {"scenarios/scene: moon/Monster/1 is out of reach from map/Obstacle/1: let a button or a quest begin",
     [](SmallContent& content) {
       MapConfig& moon = *content.Config.MapConfigs.emplace_back(std::make_shared<MapConfig>());
       moon.Id = "moon";
       moon.Monsters = {On<MonsterConfig>({0, 0})};
       moon.CompleteTags();
       const auto calm = std::make_shared<SetUnitPeacefulState_ScenarioPhaseConfig>();
       calm->FullIdTag = {"moon", ObjectType::Monster, "1"};
       const auto talk = std::make_shared<RunScenarioObstacleAdditionalConfig>();
       talk->Scenario.Asset = AddScene(content, {calm});
       content.Config.GameObjectConfigs.Obstacles.resize(1);
       content.Map.Obstacles.push_back(On<ObstacleConfig>({0, 0}));
       content.Map.Obstacles[0].AdditionalConfig = talk;
     }},
    {"Phases[0].ObjectId: it must be stated",
     [](SmallContent& content) { FirstPhase<WaitingMinDistanceToObjectQuestPhaseConfig>(content); }},
};
INSTANTIATE_TEST_SUITE_P(OfPhases, ContentCheckFinds, testing::ValuesIn(PhaseBreaches));

TEST(ContentCheck, ScenesMayOpenAWayForGoodAndWaitForTheirOwnLand) {
  SmallContent content;
  AddPlant(content);
  content.Map.CompleteTags();
  const FullIdTag& plant = content.Map.StateableObstacles[0].FullIdTag;
  const auto wither = std::make_shared<ChangeStateableObstacleState_ScenarioPhaseConfig>();
  wither->FullIdTag = plant;
  wither->StateIdx = 1;
  ForSale(content).OnUnlockScenario.Asset = AddScene(content, {WaitForLand(), LetPass(plant), wither});
  EXPECT_THAT(CheckContent(content.Config, content.Tiles), testing::IsEmpty());
}

}  // namespace
}  // namespace Varnholt::Common
