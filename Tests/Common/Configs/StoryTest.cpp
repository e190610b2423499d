#include <gmock/gmock.h>

#include "Configs/Monsters/MonsterType.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Tests/Common/Configs/ContentCheckTest.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

QuestConfig& QuestAt(SmallContent& content, size_t index) {
  return content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0].QuestBlocks[0].Quests[index];
}

MonsterConfig& AddMonster(SmallContent& content) {
  content.Config.RespawnConfig.RespawnPrice = {ItemType::HardCurrency, 5};
  content.Config.UnitsTypeConfigs.Monsters = {{.Type = MonsterType::Rat}};
  MonsterConfig& rat = content.Map.Monsters.emplace_back();
  rat.Type = MonsterType::Rat;
  return rat;
}

KillsQuestPhaseConfig& SendToFight(SmallContent& content, MonsterType type) {
  auto& kills = FirstPhase<KillsQuestPhaseConfig>(content);
  kills.MonsterType = type;
  kills.Amount = 1;
  return kills;
}

// Puts a chest on this hex, and has the second quest want the hero beside it.
WaitingMinDistanceToObjectQuestPhaseConfig& SendToChest(SmallContent& content, HexCoords coords) {
  content.Map.Chests = {On<MapChestConfig>(coords)};
  content.Map.Chests[0].Reward = {ItemType::HardCurrency, 1};
  auto& visit = FirstPhase<WaitingMinDistanceToObjectQuestPhaseConfig>(content);
  visit.ObjectId = {"map", ObjectType::Chest, "1"};
  visit.MinDistanceToObject = 2;
  return visit;
}

// Has one of these for some wood.
ContractProviderConfig& AddTrader(SmallContent& content, HexCoords coords, ItemType goods) {
  content.Config.GameObjectConfigs.ContractProviders.emplace_back().InteractionArea.Radius = 0.6f;
  ContractProviderConfig& trader =
      content.Map.ContractProviders.emplace_back(On<ContractProviderConfig>(coords));
  trader.Offset = {0, 0, -1.5f};
  trader.Contracts = {{.Reward = {goods, 1}, .Requirements = {{ItemType::Wood, 1}}}};
  return trader;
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

void AddTeleport(MapConfig& from, const MapConfig& to) {
  from.Teleports.push_back(On<TeleportConfig>({0, 0}, from.Id));
  from.Teleports.back().Offset = {-2, 0, 0};
  from.Teleports.back().TargetSpawnPoint = to.MapProperties.SpawnPoint;
}

// A second map, to which the hero gets from the first one.
MapConfig& AddCave(SmallContent& content) {
  content.Config.GameObjectConfigs.Teleports.resize(1);
  content.Config.PlanetsConfig.Planets[0].Locations.push_back("cave");
  MapConfig& cave = *content.Config.MapConfigs.emplace_back(std::make_shared<MapConfig>());
  cave.Id = "cave";
  cave.MapProperties.SpawnPoint.Id = "entrance";
  cave.MapPoints.emplace_back().MapPointType = MapPointType::HeroSpawnPoint;
  cave.MapPoints[0].FullIdTag = cave.MapProperties.SpawnPoint;
  cave.HexField = {SmallContent::Hex({0, 0})};
  cave.CompleteTags();
  AddTeleport(content.Map, cave);
  return cave;
}

// Land that no other touches, with ore and a chest that the second quest wants, and a gate that leads there.
TeleportConfig& SendToIslet(SmallContent& content) {
  const FullIdTag shore{"map", ObjectType::SpawnPoint, "shore"};
  content.Config.GameObjectConfigs.Teleports.resize(1);
  content.Map.HexField.push_back(SmallContent::Hex({0, 3}));
  content.Map.MapPoints.push_back(On<MapPointConfig>({0, 3}));
  content.Map.MapPoints.back().MapPointType = MapPointType::HeroSpawnPoint;
  content.Map.MapPoints.back().FullIdTag = shore;
  content.Map.ResourceDeposits[1].Coords = {0, 3};
  SendToChest(content, {0, 3}).MinDistanceToObject = 3;
  content.Map.Chests[0].Offset = {-1.5f, 0, 0};
  TeleportConfig& gate = content.Map.Teleports.emplace_back(On<TeleportConfig>({0, 0}));
  gate.Offset = {-2, 0, 0};
  gate.TargetSpawnPoint = shore;
  return gate;
}

const std::vector<Breach> StoryBreaches{
    {"cannot be done when it begins: Rat is hidden, and no scene before has an EnableMonster for it",
     [](SmallContent& content) {
       AddMonster(content).IsHidden = true;
       SendToFight(content, MonsterType::Rat);
     }},
    {"cannot be done when it begins: Rat has a shield that cannot be broken yet",
     [](SmallContent& content) {
       AddMonster(content).ShieldDepositIds = {2};
       SendToFight(content, MonsterType::Rat);
     }},
    {"hex 0_1: nobody can ever pay for it: it asks for level 4, and quests have given 3",
     [](SmallContent& content) {
       content.Config.QuestTreeConfig.QuestLines[0].QuestGroups[0].QuestBlocks[0].Quests[0].Rewards = {
           {ItemType::Experience, 1000}};
       ForSale(content).PlatformUnlockRequirements = {{ItemType::HeroLevel, 4}};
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
    {"cannot be done when it begins: no way leads to hex 0_3 yet",
     [](SmallContent& content) {
       SendToIslet(content).UnlockPrice = {{ItemType::Coraluma, 1}};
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
    {"cannot be done when it begins: only who pays money has the skin 1",
     [](SmallContent& content) {
       content.Config.SkinsConfig.Configs.push_back({.Id = 1, .ObtainMethod = ObtainType::Subscription});
       FirstPhase<EquipSkinQuestPhaseConfig>(content).SkinId = 1;
     }},
    {"cannot be done when it begins: it waits for the token key, which comes later",
     [](SmallContent& content) {
       FirstPhase<UnlockLockableQuestPhaseConfig>(content).LockableId = {"map", ObjectType::Hex, "0_1"};
       ForSale(content).ShowRequirements = {{.ItemType = ItemType::Token, .Data = "key"}};
       const auto gift = std::make_shared<GiveTokenQuestPhaseConfig>();
       gift->Token = "key";
       QuestAt(content, 1).Phases.push_back(gift);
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
    {"cannot be done when it begins: only quests give Experience, and none does while this one goes on",
     [](SmallContent& content) {
       QuestAt(content, 0).Rewards = {{ItemType::Experience, 9}};
       FirstPhase<HasResourceQuestPhaseConfig>(content).Resource = {ItemType::HeroLevel, 2};
     }},
    {"cannot be done when it begins: nothing gives MineKey yet",
     [](SmallContent& content) {
       FirstPhase<UnlockLockableQuestPhaseConfig>(content).LockableId = {"map", ObjectType::Hex, "0_1"};
       ForSale(content).UnlockPrice = {{ItemType::MineKey, 1}};
       QuestAt(content, 1).Rewards = {{ItemType::MineKey, 1}};
     }},
    // He has the key to the land on which he stands.
    {"cannot be done when it begins: nothing gives MineKey yet",
     [](SmallContent& content) {
       FirstPhase<UnlockLockableQuestPhaseConfig>(content).LockableId = {"map", ObjectType::Hex, "0_1"};
       ForSale(content).UnlockPrice = {{ItemType::MineKey, 1}};
       AddTrader(content, {0, 1}, ItemType::MineKey);
     }},
    {"cannot be done when it begins: nothing gives MineKey yet",
     [](SmallContent& content) {
       FirstPhase<UnlockLockableQuestPhaseConfig>(content).LockableId = {"map", ObjectType::Hex, "0_1"};
       ForSale(content).UnlockPrice = {{ItemType::MineKey, 1}};
       content.Config.ShopConfig.Offers = {{.Rewards = {{ItemType::MineKey, 1}}}};
     }},
    {"cannot be done when it begins: no open land has a Grump",
     [](SmallContent& content) { SendToFight(content, MonsterType::Grump); }},
    {"cannot be done when it begins: no open land has a Rat, and raids do not count",
     [](SmallContent& content) {
       AddMonster(content);
       content.Map.MapProperties.MapBehaviorModifiers = {MapBehaviorModifierType::WithoutMainQuests};
       SendToFight(content, MonsterType::Rat);
     }},
    {"cannot be done when it begins: quests want 2 Rat, and open land has 1 that never come back",
     [](SmallContent& content) {
       AddMonster(content).HasOnlyOneLife = true;
       SendToFight(content, MonsterType::Rat).Amount = 2;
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
    {"cannot be done when it begins: the player may have heard hello before, and it is said only once",
     [](SmallContent& content) {
       AddButton(content, AddScene(content, {Say("hello")}));
       FirstPhase<WaitingFinishDialogQuestPhaseConfig>(content).DialogId = "hello";
     }},
    {"cannot be done when it begins: the scene scene waits for hex 0_1, which has to be open before",
     [](SmallContent& content) {
       FirstPhase<RunScenarioQuestPhaseConfig>(content).ScenarioId = AddScene(content, {WaitForLand()})->Id;
     }},
    {"cannot be done when it begins: Amount must be more than 0",
     [](SmallContent& content) {
       FirstPhase<GetResourceQuestPhaseConfig>(content).Resource = {ItemType::Wood, 0};
     }},
    {"cannot be done when it begins: Amount must be more than 0",
     [](SmallContent& content) {
       AddMonster(content);
       SendToFight(content, MonsterType::Rat).Amount = 0;
     }},
    {"cannot be done when it begins: MinDistanceToObject must be more than 0",
     [](SmallContent& content) {
       SendToChest(content, {0, 0}).MinDistanceToObject = 0;
     }},
    {"cannot be done when it begins: nobody comes within 1 units of map/Chest/1",
     [](SmallContent& content) {
       SendToChest(content, {0, 0}).MinDistanceToObject = 1;
     }},
    {"cannot be done when it begins: nobody can visit map/ResourceDeposit/1: name the hex",
     [](SmallContent& content) {
       SendToChest(content, {0, 0}).ObjectId = {"map", ObjectType::ResourceDeposit, "1"};
     }},
    {"cannot be done when it begins: only obstacles tell that somebody uses them",
     [](SmallContent& content) {
       SendToChest(content, {0, 0});
       FirstPhase<WaitingInteractionWithObjectQuestPhaseConfig>(content).ObjectId = {"map", ObjectType::Chest,
                                                                                     "1"};
     }},
    {"cannot be done when it begins: nobody can use map/Obstacle/1: it needs IsInteractionEnable",
     [](SmallContent& content) {
       content.Config.GameObjectConfigs.Obstacles.resize(1);
       content.Map.Obstacles = {On<ObstacleConfig>({0, 0})};
       FirstPhase<WaitingInteractionWithObjectQuestPhaseConfig>(content).ObjectId = {
           "map", ObjectType::Obstacle, "1"};
     }},
    {"cannot be done when it begins: it waits for the token key, which comes later",
     [](SmallContent& content) {
       FirstPhase<UnlockLockableQuestPhaseConfig>(content).LockableId = {"map", ObjectType::Hex, "0_1"};
       ForSale(content).ShowRequirements = {{.ItemType = ItemType::Token, .Data = "key"}};
       ForSale(content).OnUnlockHexToken = "key";
     }},
    {"cannot be done when it begins: a scene takes map/LockableObject/7 off the map before it is paid",
     [](SmallContent& content) {
       const auto leave = std::make_shared<TurnoffMapObject_ScenarioPhaseConfig>();
       leave->FullIdTag = {"map", ObjectType::LockableObject, "7"};
       AddButton(content, AddScene(content, {leave}));
       AddDoor(content, "7").UnlockPrice = {{ItemType::Wood, 1}};
       FirstPhase<UnlockLockableQuestPhaseConfig>(content).LockableId = leave->FullIdTag;
     }},
    {"cannot be done when it begins: Rat stands off its land, where nobody can strike it",
     [](SmallContent& content) {
       AddMonster(content).Offset = {0, 0, -6};
       SendToFight(content, MonsterType::Rat);
     }},
    {"cannot be done when it begins: Rat is peaceful",
     [](SmallContent& content) {
       AddMonster(content).PeacefulState = true;
       SendToFight(content, MonsterType::Rat);
     }},
    {"the hero can get to cave, but not back", [](SmallContent& content) { AddCave(content); }},
    {"maps/cave: no arrow leads from here to map: MapProperties.MainLocationPoint must name a MapPoint",
     [](SmallContent& content) {
       const MapConfig& cave = AddCave(content);
       MapPointConfig& tree = content.Map.MapPoints.emplace_back();
       tree.FullIdTag.Id = "tree";
       QuestAt(content, 0).Pointers = {cave.MapProperties.SpawnPoint,
                                       {"map", ObjectType::QuestPointer, "tree"}};
     }},
    {"maps/map: no arrow leads from here to cave: MapProperties.OtherLocationPoints must name a MapPoint",
     [](SmallContent& content) {
       const MapConfig& cave = AddCave(content);
       QuestAt(content, 0).Pointers = {cave.MapProperties.SpawnPoint};
     }},
    {"cannot be done when it begins: no way leads to cave yet: let a quest before it open map/Teleport/",
     [](SmallContent& content) {
       AddCave(content);
       content.Map.Teleports[0].UnlockPrice = {{ItemType::Wood, 1}};
       auto& visit = FirstPhase<WaitingMinDistanceToObjectQuestPhaseConfig>(content);
       visit.ObjectId = {"cave", ObjectType::Hex, "0_0"};
       visit.MinDistanceToObject = 2;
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
    {"maps/map: nobody can win this raid: Rat is hidden",
     [](SmallContent& content) {
       AddMonster(content).IsHidden = true;
       content.Config.FeaturesConfig.RaidsConfig.Planets.emplace_back().Levels.resize(1);
       content.Config.FeaturesConfig.RaidsConfig.Planets[0].Levels[0].Map.Asset =
           content.Config.MapConfigs[0];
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
        kills->Amount = 1;
        const auto run = std::make_shared<RunScenarioQuestPhaseConfig>();
        const auto wake = std::make_shared<EnableMonster_ScenarioPhaseConfig>();
        wake->MonsterId = {"map", ObjectType::Monster, ""};
        run->ScenarioId = AddScene(content, {wake})->Id;
        std::vector<QuestConfigBase>& parts = FirstPhase<ParallelSubQuestPhaseConfig>(content).Quests;
        parts.emplace_back().Phases = {kills};
        parts.emplace_back().Phases = {run};
      },
      // The hero pays his way back with wood from the cave.
      [](SmallContent& content) {
        MapConfig& cave = AddCave(content);
        AddTeleport(cave, content.Map);
        cave.Teleports[0].UnlockPrice = {{ItemType::Wood, 1}};
        cave.ResourceDeposits = {content.Map.ResourceDeposits[0]};
        cave.CompleteTags();
      },
      // Nobody opens the door, and hears what it says, before the quest gives the key.
      [](SmallContent& content) {
        LockableObjectConfig& door = AddDoor(content, "7");
        door.UnlockPrice = {{.ItemType = ItemType::Token, .Data = "key"}};
        door.OnUnlockScenario.Asset = AddScene(content, {Say("hello")});
        content.Config.DialogsConfig.Dialogs = {{.Id = "hello", .Nodes = {{}}}};
        const auto gift = std::make_shared<GiveTokenQuestPhaseConfig>();
        gift->Token = "key";
        FirstPhase<WaitingFinishDialogQuestPhaseConfig>(content).DialogId = "hello";
        auto& phases = QuestAt(content, 1).Phases;
        phases.insert(phases.begin(), gift);
      },
      // What quests give is also for sale.
      [](SmallContent& content) {
        QuestAt(content, 0).Rewards = {{ItemType::Skipit, 1}};
        FirstPhase<GetResourceQuestPhaseConfig>(content).Resource = {ItemType::Skipit, 1};
        content.Config.ShopConfig.SkipitShopBlockConfig.Configs = {
            {.Id = "one", .SkipitCount = 1, .HardCurrencyPrice = 8}};
      },
      // The workbench asks for a level, which the quest before brings.
      [](SmallContent& content) {
        WorkbenchTypeConfig& bench = content.Config.GameObjectConfigs.Workbenches.emplace_back();
        bench.ToolType = ToolType::Axe;
        bench.InteractionArea.Radius = 0.6f;
        bench.Contracts = {
            {.Reward = {ItemType::Axe, 1}, .Requirements = {{ItemType::Wood, 1}, {ItemType::HeroLevel, 2}}}};
        content.Map.Workbenches = {On<WorkbenchConfig>({0, 0})};
        content.Map.Workbenches[0].ToolType = ToolType::Axe;
        content.Map.Workbenches[0].Offset = {0, 0, -1.5f};
        FirstPhase<HasResourceQuestPhaseConfig>(content).Resource = {ItemType::Axe, 1};
        QuestAt(content, 0).Rewards = {{ItemType::Experience, 10}};
      },
      // There is no saw yet, but somebody who has planks.
      [](SmallContent& content) {
        GameObjectConfigs& types = content.Config.GameObjectConfigs;
        types.Converters.emplace_back().Contract = {.Reward = {ItemType::Plank},
                                                    .Requirements = {{ItemType::Wood}}};
        AddTrader(content, {0, 0}, ItemType::Plank).ContractKind = ContractKind::Single;
        FirstPhase<GetResourceQuestPhaseConfig>(content).Resource = {ItemType::Plank, 1};
      },
      // The first trade brings what the land costs.
      [](SmallContent& content) {
        AddTrader(content, {0, 0}, ItemType::MineKey);
        FirstPhase<UnlockLockableQuestPhaseConfig>(content).LockableId = {"map", ObjectType::Hex, "0_1"};
        ForSale(content).UnlockPrice = {{ItemType::MineKey, 1}};
      },
      // No mint works yet, but the shop has coins.
      [](SmallContent& content) {
        content.Config.GameObjectConfigs.Converters.emplace_back().Contract = {
            .Reward = {ItemType::HardCurrency}, .Requirements = {{ItemType::Wood}}};
        SendToChest(content, {0, 0});
        FirstPhase<GetResourceQuestPhaseConfig>(content).Resource = {ItemType::HardCurrency, 1};
      },
      // The way to the chest costs what there is before it.
      [](SmallContent& content) {
        SendToIslet(content).UnlockPrice = {{ItemType::Wood, 1}};
      },
      // The gate is open, or opens for something else.
      [](SmallContent& content) {
        AddGatedLand(content).UnlockPrice.clear();
        SendToChest(content, {0, -1});
      },
      // A bag that speaks once, and only once the quest wants the hero there.
      [](SmallContent& content) {
        const FullIdTag bag{"map", ObjectType::Obstacle, "1"};
        const auto hide = std::make_shared<SetInteractionAreaVisibilityOnObject_ScenarioPhaseConfig>();
        hide->FullIdTag = bag;
        const auto speech = std::make_shared<RunScenarioObstacleAdditionalConfig>();
        speech->Scenario.Asset = AddScene(content, {hide});
        content.Config.GameObjectConfigs.Obstacles.resize(1);
        content.Config.GameObjectConfigs.Obstacles[0].InteractionArea.Radius = 1;
        content.Map.Obstacles = {On<ObstacleConfig>({0, 0})};
        content.Map.Obstacles[0].AdditionalConfig = speech;
        FirstPhase<WaitingInteractionWithObjectQuestPhaseConfig>(content).ObjectId = bag;
        const auto show = std::make_shared<SetInteractionAreaVisibilityOnObjectQuestPhaseConfig>();
        show->ObjectFullId = bag;
        show->IsVisible = true;
        auto& phases = QuestAt(content, 1).Phases;
        phases.insert(phases.begin(), show);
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
