#include <gmock/gmock.h>

#include "Configs/Monsters/MonsterType.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Tests/Common/Configs/ContentCheckTest.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

MonsterConfig& AddMonster(SmallContent& content) {
  content.Config.UnitsTypeConfigs.Monsters = {{.Type = MonsterType::Rat}};
  MonsterConfig& rat = content.Map.Monsters.emplace_back();
  rat.Type = MonsterType::Rat;
  return rat;
}

// Adds a phase in a scene of its own, which the quest's phase runs.
template <class T>
T& AddScene(SmallContent& content, RunScenarioQuestPhaseConfig& run) {
  const auto phase = std::make_shared<T>();
  const auto scene = std::make_shared<ScenarioConfig>();
  scene->Id = run.ScenarioId = "scene";
  scene->Phases = {phase};
  content.Config.ScenariosConfig.Scenarios.push_back(scene);
  return *phase;
}

// Puts a chest on this hex, and has the second quest want the hero beside it.
void SendToChest(SmallContent& content, HexCoords coords) {
  content.Map.Chests = {On<MapChestConfig>(coords)};
  auto& visit = FirstPhase<WaitingMinDistanceToObjectQuestPhaseConfig>(content);
  visit.ObjectId = {"map", ObjectType::Chest, "1"};
  visit.MinDistanceToObject = 2;
}

// Free land below the first hex, and a gate on its border.
LockableObjectConfig& AddGatedLand(SmallContent& content) {
  content.Map.HexField.push_back(SmallContent::Hex({0, -1}));
  LockableObjectConfig& gate = AddDoor(content, "7");
  gate.Offset = {0, 0, -2.8f};
  gate.UnlockPrice = {{ItemType::Wood, 1}};
  content.Config.GameObjectConfigs.LockableObjects[0].UnlockerConfig.DistanceFromCenterToPlatform = 2;
  return gate;
}

const std::vector<Breach> StoryBreaches{
    {"cannot be done when it begins: Rat is hidden, and no scene before has an EnableMonster for it",
     [](SmallContent& content) {
       AddMonster(content).IsHidden = true;
       FirstPhase<KillsQuestPhaseConfig>(content).MonsterType = MonsterType::Rat;
     }},
    {"cannot be done when it begins: no open land has a Rat",
     [](SmallContent& content) {
       AddMonster(content).ShieldDepositIds = {2};
       FirstPhase<KillsQuestPhaseConfig>(content).MonsterType = MonsterType::Rat;
     }},
    {"cannot be done when it begins: hex 0_1 has to be open before",
     [](SmallContent& content) {
       SendToChest(content, {0, 1});
     }},
    {"cannot be done when it begins: no way leads to hex 0_3 yet",
     [](SmallContent& content) {
       content.Map.HexField.push_back(SmallContent::Hex({0, 3}));
       SendToChest(content, {0, 3});
     }},
    {"cannot be done when it begins: no way leads to hex 0_-1 yet",
     [](SmallContent& content) {
       AddGatedLand(content);
       SendToChest(content, {0, -1});
     }},
    {"cannot be done when it begins: nobody comes within 2 units of map/Chest/1",
     [](SmallContent& content) {
       content.Map.HexField.push_back(SmallContent::Hex({0, -1}));
       content.Map.HexField.back().TileId = "Cliff";
       SendToChest(content, {0, -1});
     }},
    {"cannot be done when it begins: there is no skin 7",
     [](SmallContent& content) { FirstPhase<EquipSkinQuestPhaseConfig>(content).SkinId = 7; }},
    {"cannot be done when it begins: it waits for the token key, which comes later",
     [](SmallContent& content) {
       FirstPhase<UnlockLockableQuestPhaseConfig>(content).LockableId = {"map", ObjectType::Hex, "0_1"};
       ForSale(content).ShowRequirements = {{.ItemType = ItemType::Token, .Data = "key"}};
       const auto gift = std::make_shared<GiveTokenQuestPhaseConfig>();
       gift->Token = "key";
       content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0].QuestBlocks[0].Quests[1].Phases.push_back(
           gift);
     }},
    {"cannot be done when it begins: it asks for level 2, and quests have given 1",
     [](SmallContent& content) {
       FirstPhase<UnlockLockableQuestPhaseConfig>(content).LockableId = {"map", ObjectType::Hex, "0_1"};
       ForSale(content).PlatformUnlockRequirements = {{ItemType::HeroLevel, 2}};
     }},
    {"cannot be done when it begins: hex 0_1 has to be open before",
     [](SmallContent& content) {
       FirstPhase<UnlockLockableQuestPhaseConfig>(content).LockableId = {"map", ObjectType::LockableObject,
                                                                         "1"};
       AddDoor(content, "1").ShowRequirements = {{.ItemType = ItemType::HexUnlocked, .Data = "0_1"}};
     }},
    {"cannot be done when it begins: nothing gives Coraluma yet",
     [](SmallContent& content) {
       FirstPhase<GatherResourceQuestPhaseConfig>(content).Resource = {ItemType::Coraluma, 1};
     }},
    {"cannot be done when it begins: no open land has a Grump",
     [](SmallContent& content) {
       FirstPhase<KillsQuestPhaseConfig>(content).MonsterType = MonsterType::Grump;
     }},
    {"cannot be done when it begins: no open land has a Rat, and raids do not count",
     [](SmallContent& content) {
       AddMonster(content);
       content.Map.MapProperties.MapBehaviorModifiers = {MapBehaviorModifierType::WithoutMainQuests};
       FirstPhase<KillsQuestPhaseConfig>(content).MonsterType = MonsterType::Rat;
     }},
    {"cannot be done when it begins: quests want 2 Rat, and open land has 1 that never come back",
     [](SmallContent& content) {
       AddMonster(content).HasOnlyOneLife = true;
       auto& kills = FirstPhase<KillsQuestPhaseConfig>(content);
       kills.MonsterType = MonsterType::Rat;
       kills.Amount = 2;
     }},
    {"cannot be done when it begins: map/ResourceDeposit/1 must be NonRecoverable, and is used up once",
     [](SmallContent& content) {
       FirstPhase<GatherNonRecoverableDepositQuestPhaseConfig>(content).FullIdTag = {
           "map", ObjectType::ResourceDeposit, "1"};
     }},
    {"cannot be done when it begins: no phase before begins the dialogue hello",
     [](SmallContent& content) {
       content.Config.DialogsConfig.Dialogs = {{.Id = "hello"}};
       FirstPhase<WaitingFinishDialogQuestPhaseConfig>(content).DialogId = "hello";
     }},
    {"cannot be done when it begins: Tree_01_01 asks for MinToolLevel 1, and workbenches have given 0",
     [](SmallContent& content) {
       content.Config.GameObjectConfigs.ResourceDeposits[0].MinToolLevel = 1;
       FirstPhase<GatherResourceQuestPhaseConfig>(content).Resource = {ItemType::Wood, 1};
     }},
    {"cannot be done when it begins: workbenches have given Axe of tier 0 at most",
     [](SmallContent& content) {
       FirstPhase<HasResourceQuestPhaseConfig>(content).Resource = {ItemType::Axe, 1};
     }},
    {"GameObjectConfigs.ResourceDeposits: Ore_01_01: MinToolLevel 1 is more than workbenches ever give",
     [](SmallContent& content) { content.Config.GameObjectConfigs.ResourceDeposits[1].MinToolLevel = 1; }},
    {"hex 0_1: nobody can ever pay for it: nothing gives Coraluma yet",
     [](SmallContent& content) {
       ForSale(content).UnlockPrice = {{ItemType::Coraluma, 1}};
     }},
    {"raid 1: MinHeroLevel 2 is more than quests ever give",
     [](SmallContent& content) {
       content.Config.FeaturesConfig.RaidsConfig.Planets.emplace_back().Levels = {
           {.GlobalIdx = 1, .MinHeroLevel = 2, .MaxHeroLevel = 3}};
     }},
};
INSTANTIATE_TEST_SUITE_P(OfTheStory, ContentCheckFinds, testing::ValuesIn(StoryBreaches));

TEST(ContentCheck, FindsNothingInStoriesThatCanBePlayed) {
  const std::vector<std::function<void(SmallContent&)>> stories{
      // A scene of one sub-quest wakes what the one before it wants.
      [](SmallContent& content) {
        MonsterConfig& rat = AddMonster(content);
        rat.IsHidden = true;
        rat.Offset = {-2, 0, 0};
        const auto kills = std::make_shared<KillsQuestPhaseConfig>();
        kills->MonsterType = MonsterType::Rat;
        const auto run = std::make_shared<RunScenarioQuestPhaseConfig>();
        AddScene<EnableMonster_ScenarioPhaseConfig>(content, *run).MonsterId = {"map", ObjectType::Monster,
                                                                                ""};
        std::vector<QuestConfigBase>& parts = FirstPhase<ParallelSubQuestPhaseConfig>(content).Quests;
        parts.emplace_back().Phases = {kills};
        parts.emplace_back().Phases = {run};
      },
      // The gate is open, or opens for something else.
      [](SmallContent& content) {
        AddGatedLand(content).UnlockPrice.clear();
        SendToChest(content, {0, -1});
      },
      // The chest is near enough to be seen from this side of the border.
      [](SmallContent& content) {
        SendToChest(content, {0, 1});
        content.Map.Chests[0].Offset = {-2.2f, 0, -2};
      },
  };
  for (size_t i = 0; i < stories.size(); ++i) {
    SmallContent content;
    stories[i](content);
    content.Map.CompleteTags();
    EXPECT_THAT(CheckContent(content.Config, content.Tiles), testing::IsEmpty()) << i;
  }
}

}  // namespace
}  // namespace Varnholt::Common
