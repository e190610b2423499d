#include <gmock/gmock.h>

#include "App/Client/MapObjects/TurnOffSystem.h"
#include "App/Client/Obstacles/ObstacleSystems.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Rules/ObstacleRules.h"
#include "App/Server/Bonuses/BonusRequests.h"
#include "App/Server/Lockables/LockableRules.h"
#include "App/Server/MapObjects/ObstacleRequests.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/Bonuses/BonusType.h"
#include "Engine/App/Application.h"
#include "Tests/Common/FullMap.h"
#include "Tests/Common/TestGame.h"
#include "Tests/TemporaryFolder.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt {
namespace {

using namespace Common;
using Engine::Entity;
using testing::Each;

// A map with a fire beside which the hero works faster, and a plant that bars the way until it opens.
struct Obstacles : testing::Test {
  Obstacles() {
    Plant.Colliders = {{.Radius = 1}};
    const auto bonus = std::make_shared<ObstacleBonusAdditionalConfig>();
    bonus->Type = BonusType::MoveSpeed;
    bonus->Value = 1.5f;
    Content.Map.Obstacles[0].AdditionalConfig = bonus;
    const auto places = std::make_shared<TransformsAdditionalConfig>();
    places->Transforms = {{.Coords = FullMap::Locked}};
    Content.Map.StateableObstacles[0].AdditionalConfig = places;
  }

  void Start() {
    Game = std::make_unique<TestGame>(Content);
    Server::AddObstacleRequests(Game->Server.World);
    Server::AddBonusRequests(Game->Server.World);
    Client::AddObstacleSystems(Game->Client.World);
    Client::AddTurnOffSystem(Game->Client.World);
    Game->Client.Services.Add(Settings);
    Game->Step();
    Game->Storage = {};
  }
  void Step() {
    for (int i = 0; i < 3; ++i) Game->Step();
  }
  const FullIdTag& PlantTag() { return Content.Map.StateableObstacles[0].FullIdTag; }
  // The entities with this tag: that of the server, then that of the client.
  template <class Tag>
  std::vector<Entity> Both() {
    return {Game->Server.World.SingleEntity<Tag>(), Game->Client.World.SingleEntity<Tag>()};
  }

  FullMap Content;
  StateableObstacleTypeConfig& Plant = Content.Config.GameObjectConfigs.StateableObstacles[0];
  Client::SettingsManager Settings;
  std::unique_ptr<TestGame> Game;
};

TEST_F(Obstacles, GiveTheirBonusForAsLongAsTheHeroStays) {
  Start();
  Engine::World& client = Game->Client.World;
  const Entity fire = client.SingleEntity<C_ObstacleTag>();
  const auto countBonuses = [&](ProcessState state) {
    client.Enable<C_Interaction>(fire);
    client.At<C_Interaction>(fire).State = state;
    Game->Step();
    client.At<C_Interaction>(fire).State = ProcessState::InProcess;
    Step();
    return Game->Server.World.Query<>().With<C_BonusTag>().Count();
  };
  EXPECT_EQ(countBonuses(ProcessState::JustStarted), 1);
  EXPECT_EQ(countBonuses(ProcessState::JustFinished), 0);
}

TEST_F(Obstacles, LetTheHeroPassInSomeStates) {
  Start();
  const auto change = [&](int state) {
    Game->SendToServer(ChangeStateableObstacleStateNetworkMessage{PlantTag(), state});
    Step();
    const std::vector<Entity> plants = Both<C_StateableObstacleTag>();
    return std::vector<bool>{Game->Server.World.IsEnabled<CS_Collider>(plants[0]),
                             Game->Client.World.IsEnabled<CS_Collider>(plants[1])};
  };
  EXPECT_THAT(change(1), Each(false));
  EXPECT_EQ(Game->Storage.Saved.size(), 1u);
  for (const int unknown : {2, -1}) EXPECT_THAT(change(unknown), Each(false));
  EXPECT_EQ(Game->Storage.Saved.size(), 1u);
  EXPECT_THAT(change(0), Each(true));
}

TEST_F(Obstacles, BarTheWayWhereTheyWereMovedTo) {
  Start();
  const std::vector<Entity> plants = Both<C_StateableObstacleTag>();
  ASSERT_TRUE(MoveObstacle(Game->Client.World, plants[1], 0));
  for (const int16_t place : {0, 0, 7}) {
    Game->SendToServer(
        ChangeObstacleTransformNetworkMessage{Game->Client.World.At<C_EntityId>(plants[1]).EntityId, place});
  }
  Step();
  EXPECT_EQ(Game->Storage.Saved.size(), 1u);
  for (size_t side = 0; side < 2; ++side) {
    Engine::World& world = side == 0 ? Game->Server.World : Game->Client.World;
    const glm::vec3 place = FullMap::Locked.ToFloat3();
    EXPECT_EQ(world.At<CS_Collider>(plants[side]).at(0).Collider.Transform.Position, place);
    EXPECT_EQ(world.At<C_ParentHex>(plants[side]).Entity,
              world.Single<C_HexesCache>().Find(FullMap::Locked.ToId()));
  }
}

TEST_F(Obstacles, LeaveWhenTheyAreTurnedOff) {
  Content.Map.LockableObjects[0].TurnOffOnUnlock = true;
  Start();
  const std::vector<Entity> plants = Both<C_StateableObstacleTag>();
  const std::vector<Entity> doors = Both<C_LockableObjectTag>();
  Game->SendToServer(RequestTurnOffMapObjectNetworkMessage{PlantTag()});
  Game->SendToServer(RequestTurnOffMapObjectNetworkMessage{Content.Map.Monsters[0].FullIdTag});
  Game->Server.World.Remove<C_LockableLockState_Locked>(doors[0]);
  Game->Server.World.Add<C_LockableLockState_Unlocked>(doors[0]);
  Step();
  EXPECT_EQ(Game->Server.World.At<C_Index>(plants[0]).Idx, -1);
  EXPECT_TRUE(Game->Server.World.Has<C_RemoveTag>(plants[0]));
  EXPECT_FALSE(Game->Client.World.IsAlive(plants[1]));
  EXPECT_FALSE(Game->Client.World.At<C_LockableObjectData>(doors[1]).IsTurnedOn);
  EXPECT_TRUE(Game->Client.World.At<CS_Collider>(doors[1]).empty());
}

TEST_F(Obstacles, TakeAllThatBelongsToThemAlong) {
  Content.Config.GameObjectConfigs.LockableObjects[0].AdditionalLockedStateCollider = {{.Radius = 1}};
  Start();
  const std::vector<Entity> doors = Both<C_LockableObjectTag>();
  const auto isClosed = [&](Engine::World& world, Entity door) {
    for (auto [platform, link] : world.Query<const C_LockableLink>().None<C_RemoveTag>()) {
      if (link.Entity == door) return false;
    }
    return world.At<CS_Collider>(door).empty() && !world.Has<C_UnlockerLink>(door);
  };
  EXPECT_FALSE(isClosed(Game->Server.World, doors[0]));
  Game->SendToServer(RequestTurnOffMapObjectNetworkMessage{Content.Map.LockableObjects[0].FullIdTag});
  Step();
  EXPECT_TRUE(isClosed(Game->Server.World, doors[0]));
  EXPECT_TRUE(isClosed(Game->Client.World, doors[1]));

  TestGame next(Content);
  const std::string& id = Content.Map.LockableObjects[0].FullIdTag.Id;
  next.Save.GameWorld.LockableObjectsById[id] = {.Id = id, .IsShown = true, .IsTurnedOn = false};
  next.Save.GameWorld.StateableObstaclesById[PlantTag().Id] = {.Id = PlantTag().Id, .StateIdx = -1};
  next.Step();
  for (Engine::World* world : {&next.Server.World, &next.Client.World})
    EXPECT_TRUE(isClosed(*world, world->SingleEntity<C_LockableObjectTag>())) << world->Name();

  // A quest that still asks for its interaction area goes on, but the hero finds nothing there.
  for (Engine::World* server : {&Game->Server.World, &next.Server.World}) {
    EXPECT_TRUE(
        Server::SetInteractionAreaVisibility(*server, Content.Map.LockableObjects[0].FullIdTag, true));
    EXPECT_FALSE(server->IsEnabled<CS_InteractableColliders>(server->SingleEntity<C_LockableObjectTag>()));
  }
  EXPECT_TRUE(next.Server.World.Query<C_StateableObstacleTag>().IsEmpty());
  EXPECT_TRUE(Server::SetInteractionAreaVisibility(next.Server.World, PlantTag(), true));
}

TEST_F(Obstacles, ChangeOnMapsWhereTheHeroIsNot) {
  auto far = std::make_shared<MapConfig>(Content.Map);
  far->Id = "far";
  for (StateableObstacleConfig& plant : far->StateableObstacles) plant.FullIdTag.MapId = far->Id;
  Content.Config.MapConfigs.push_back(far);
  Start();
  const Engine::TemporaryFolder folder;
  Engine::Application application({.Data = folder.Path()});
  Server::StorageManager storage;
  storage.Init(application, *Game->Config);
  storage.InitStorage();
  Game->Server.Services.Add(storage);
  for (const int state : {1, 0, 1, 5}) {
    Game->SendToServer(
        ChangeStateableObstacleStateNetworkMessage{far->StateableObstacles[0].FullIdTag, state});
  }
  Step();
  const auto saved = storage.LoadWorld("far").StateableObstaclesById;
  ASSERT_EQ(saved.size(), 1u);
  EXPECT_EQ(saved.begin()->second.StateIdx, 1);
  EXPECT_EQ(storage.LoadAll<StateableObstacleSerializable>().size(), 1u);

  StateableObstacleSerializable gone = saved.begin()->second;
  gone.StateIdx = -1;
  storage.Save(gone);
  Game->SendToServer(ChangeStateableObstacleStateNetworkMessage{far->StateableObstacles[0].FullIdTag, 0});
  Step();
  EXPECT_EQ(storage.LoadWorld("far").StateableObstaclesById.begin()->second.StateIdx, -1);
}

}  // namespace
}  // namespace Varnholt
