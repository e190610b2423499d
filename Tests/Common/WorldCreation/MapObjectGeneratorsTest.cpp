#include <gmock/gmock.h>

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "Configs/Obstacles/ObstacleAdditionalConfig.h"
#include "Tests/Common/FullMap.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

using testing::ElementsAre;

TEST(MapObjects, HaveTheSameNumbersInBothWorldsAndAreSavedOnce) {
  FullMap content;
  TestGame game(content);
  game.Step();
  const std::map<std::string, int> numbers = game.Server.GetNumbers();
  EXPECT_EQ(numbers, game.Client.GetNumbers());
  for (const char* const name :
       {"depositEntity0_1:", "decorEntity[0_0]:", "Monster_MushroomMonster_0", "Obstacle_SatelliteDish_0_0",
        "StateableObstacle_CavePlant_0_0", "Chest_0_0", "InteractionButton_0_0", "LockableObject_1:hex_0_0",
        "UnlockerForLockableObject_", "Teleport_1:hex_0_0", "UnlockerForTeleport_",
        "Converter_0_0:", "ContractProvider_0_0:", "Workbench_0_0:"}) {
    const auto found = numbers.lower_bound(name);
    EXPECT_TRUE(found != numbers.end() && found->first.starts_with(name)) << name;
  }
  const auto countSaved = [&]<class Tag>(Tag) {
    return std::count_if(game.Storage.Saved.begin(), game.Storage.Saved.end(),
                         [&](Engine::Entity entity) { return game.Server.World.Has<Tag>(entity); });
  };
  EXPECT_EQ(countSaved(C_ResourceDepositTag{}), 2);
  EXPECT_EQ(countSaved(C_ChestTag{}), 1);
  EXPECT_EQ(countSaved(C_UnlockerTag{}), 3);
}

TEST(MapObjects, OnAClosedHexWaitForItWithoutBeingInTheWay) {
  FullMap content;
  content.Map.Obstacles[0].Coords = content.Map.Chests[0].Coords = FullMap::Locked;
  TestGame game(content);
  game.Step();
  Engine::World& world = game.Client.World;
  const Engine::Entity hex = game.Client.Find("Hex_0_1");
  for (const char* const name : {"Obstacle_SatelliteDish_0_1", "Chest_0_1"}) {
    const Engine::Entity object = game.Client.Find(name);
    EXPECT_TRUE(world.Has<C_LockableShowState_Hidden>(object)) << name;
    EXPECT_FALSE(world.IsEnabled<CS_Collider>(object)) << name;
    EXPECT_FALSE(world.Has<C_ShowTrackTag>(object)) << name;
    const std::vector<CS_ChildrenForShow>& waiting = world.At<CS_ChildrenForShow>(hex);
    EXPECT_TRUE(std::any_of(waiting.begin(), waiting.end(), [&](const CS_ChildrenForShow& child) {
      return child.ChildForShow == object;
    })) << name;
  }
}

TEST(MapObjects, AreLeftOutWhereThereIsNoHex) {
  FullMap content;
  content.Map.Chests[0].Coords = content.Map.Monsters[0].Coords = {7, 7};
  TestGame game(content);
  game.Step();
  EXPECT_FALSE(game.Server.World.TrySingleEntity<C_ChestTag>());
  EXPECT_FALSE(game.Server.World.TrySingleEntity<C_MonsterTag>());
}

TEST(MapObjects, OpenOneAfterTheOther) {
  FullMap content;
  LockableObjectConfig& machine = content.Map.LockableObjects[0];
  machine.DepositGenerator = {.GeneratedDepositList = {1}};
  machine.MonsterSpawner.emplace();
  machine.MonsterSpawner->MonsterConfig = On<MonsterConfig>(FullMap::Open, "12");
  machine.MonsterSpawner->MonsterConfig.Id = 12;
  machine.MonsterSpawner->MaxMonsterHP = 50;
  TestGame game(content);
  game.Step();
  Engine::World& world = game.Server.World;
  const Engine::Entity object = game.Server.Find("LockableObject_1:hex_0_0");
  const Engine::Entity teleport = game.Server.Find("Teleport_1:hex_0_0");
  EXPECT_EQ(world.At<CS_ChildrenForUnlock>(object).at(0).ChildForUnlock, teleport);

  const Engine::Entity monster = world.At<C_MonsterEntity>(object).Entity;
  EXPECT_EQ(world.At<C_MonsterState>(monster).State, MonsterState::Hidden);
  EXPECT_FALSE(world.IsEnabled<C_IsAlive>(monster));
  EXPECT_EQ(world.At<C_MaxHP>(monster).Value, 50);

  const Engine::Entity tree = world.At<CS_DepositForGeneratorEntities>(object).at(0).E_deposit;
  EXPECT_TRUE(world.Has<C_LockableShowState_Hidden>(tree));
  EXPECT_EQ(world.At<CS_ShowRequirements>(tree).at(0).Requirement,
            (ItemAmount{ItemType::LockableObjectUnlocked, 1}));
}

TEST(MapObjects, TheTimeRiftIsThereForThoseWhoHaveItsToken) {
  FullMap content;
  content.Config.FeaturesConfig.TimeRiftConfig.EnableToken = "time_rift";
  content.Config.GameObjectConfigs.LockableObjects[0].Type = LockableObjectType::TimeRift;
  content.Map.LockableObjects[0].Type = LockableObjectType::TimeRift;
  for (const bool hasToken : {false, true}) {
    TestGame game(content);
    if (hasToken) game.Save.GameWorld.Hero.Inventory.AddToken(TokenRegistry::GetIntToken("time_rift"));
    game.Step();
    EXPECT_EQ(bool(game.Server.World.TrySingleEntity<C_LockableObjectTag>()), hasToken);
  }
}

TEST(MapObjects, GoOnWhereTheSaveLeftThem) {
  FullMap content;
  content.Config.GameObjectConfigs.ResourceDeposits[0].NonRecoverable = true;
  content.Map.Monsters[0].HasOnlyOneLife = true;
  content.Map.Chests.push_back(On<MapChestConfig>(FullMap::Open, "repeatable"));
  content.Map.Chests[1].CooldownInSeconds = 60;
  const auto places = std::make_shared<TransformsAdditionalConfig>();
  places->Transforms = {On<PlacementConfig>(FullMap::Open), On<PlacementConfig>(FullMap::Locked)};
  content.Map.Obstacles[0].AdditionalConfig = places;

  TestGame game(content);
  WorldSerializable& save = game.Save.GameWorld;
  NonRecoverableDepositSerializable& tree = save.NonRecoverableDepositsById[1];
  tree.EntityId = 900;
  tree.RemainingResourceAmount = 2;
  tree.Hp = 1;
  save.MonsterById[0].State = MonsterState::WasDead;
  save.ChestsById["1"].IsDissolved = true;
  save.ChestsById["repeatable"].IsShown = true;
  save.ChestsById["repeatable"].CooldownStartTime = game.Clock.UtcNow().AddSeconds(-10);
  save.ObstaclesById["1"].TransformIdx = 1;
  save.StateableObstaclesById["1"].StateIdx = -1;
  game.Step();
  Engine::World& world = game.Server.World;

  const Engine::Entity cut = game.ServerRegistry.GetEntity(900);
  EXPECT_EQ(world.At<C_ResourceDepositRemainingResourceAmount>(cut).Amount, 2);
  EXPECT_EQ(world.At<C_HealthPoints>(cut).HealthPoints, 1);
  EXPECT_FALSE(world.TrySingleEntity<C_MonsterTag>());
  EXPECT_FALSE(world.TrySingleEntity<C_StateableObstacleTag>());
  EXPECT_TRUE(world.IsEnabled<C_Cooldown>(world.SingleEntity<C_ChestTag>()));
  EXPECT_EQ(world.At<C_ParentHex>(world.SingleEntity<C_ObstacleTag>()).Entity, game.Server.Find("Hex_0_1"));
}

TEST(MapObjects, WorkshopsKeepTheirContracts) {
  FullMap content;
  MapConfig& other = *content.Config.MapConfigs.emplace_back(std::make_shared<MapConfig>());
  other.Id = "other";
  other.Converters = content.Map.Converters;
  TestGame game(content);
  const Engine::DateTime start = game.Clock.UtcNow().AddSeconds(-10);
  ConverterSerializable elsewhere;
  elsewhere.MapId = "other";
  elsewhere.EntityId = 700;
  elsewhere.CurrentContractStartTime = start;
  ConverterSerializable lost = elsewhere;
  lost.EntityId = EntityRegistry::DefaultEntityId;
  game.Storage.Converters = {elsewhere, lost};
  WorkbenchSerializable& workbench = game.Save.GameWorld.WorkbenchesById["1"];
  workbench.CurrentContractIdx = 9;
  workbench.CurrentContractStartTime = start;
  game.Step();

  const Engine::Entity working = game.ServerRegistry.GetEntity(700);
  const C_CurrentContract& contract = game.Server.World.At<C_CurrentContract>(working);
  EXPECT_THAT(contract.Config->Requirements, ElementsAre(ItemAmountSerializable{ItemType::Wood, 5}));
  EXPECT_EQ(game.Server.World.At<C_ContractProcess>(working).Time, start);
  EXPECT_FALSE(game.ClientRegistry.GetEntity(700));
  EXPECT_EQ(game.Server.GetNumbers().size(), game.Client.GetNumbers().size() + 1);

  Engine::World& client = game.Client.World;
  const Engine::Entity bench = client.SingleEntity<C_WorkbenchTag>();
  EXPECT_EQ(client.At<C_CurrentContract>(bench).Config->Reward.Amount, 3);
  EXPECT_LT(client.At<C_ContractProcess>(bench).Time, game.Clock.UtcNow().AddSeconds(-3600));
}

}  // namespace
}  // namespace Varnholt::Common
