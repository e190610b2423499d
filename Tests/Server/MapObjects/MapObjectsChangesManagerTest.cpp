#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Server/MapObjects/MapObjectsChangesManager.h"

#include <gtest/gtest.h>

#include "App/Common/Saves/MapObjectSaves.h"
#include "App/Server/MapObjects/ObstacleRequests.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/App/Application.h"
#include "Tests/Common/FullMap.h"
#include "Tests/Common/TestGame.h"
#include "Tests/TemporaryFolder.h"
#include "Vocabulary/VarnholtException.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

// The hero is on the map of FullMap; the crate and the monster are on another one.
struct MapObjectChanges : testing::Test {
  MapObjectChanges() {
    MapConfig& other = *Content.Config.MapConfigs.emplace_back(std::make_shared<MapConfig>());
    other.Id = "other";
    ObstacleConfig crate = On<ObstacleConfig>(FullMap::Open, "crate");
    const auto places = std::make_shared<TransformsAdditionalConfig>();
    places->Transforms.resize(3);
    crate.AdditionalConfig = places;
    crate.IsInteractionEnable = true;
    other.Obstacles = {crate, On<ObstacleConfig>(FullMap::Open, "rock")};
    other.Monsters = {On<MonsterConfig>(FullMap::Open, "12")};
    other.Monsters[0].Id = 12;
    other.Monsters[0].PeacefulState = true;
    other.CompleteTags();

    Storage.Init(Application, Content.Config);
    Storage.InitStorage();
    Game.emplace(Content);
    Game->Step();
    Changes.SetWorld(Game->Server.World);
    Game->Server.Services.Add(Storage);
    Game->Server.Services.Add(Changes);
    AddObstacleRequests(Game->Server.World);
  }
  ~MapObjectChanges() override {
    Game.reset();
    Storage.DeactivateStorage();
    ManagerFactory::Instance().Clear();
  }

  Engine::TemporaryFolder Folder;
  FullMap Content;
  Engine::Application Application{{.Data = Folder.Path()}};
  StorageManager& Storage = ManagerFactory::Get<StorageManager>();
  MapObjectsChangesManager Changes;
  std::optional<TestGame> Game;
};

TEST_F(MapObjectChanges, AreThereWhenTheMapIsNextLoaded) {
  const FullIdTag crate{"other", ObjectType::Obstacle, "crate"};
  for (const int16_t place : {2, -1}) {
    // A scene asks for it in this way.
    Game->SendToServer(RequestMapObjectChangePositionNetworkMessage{crate, place});
    Game->Settle();
    const auto saved = Storage.LoadAll<ObstacleSerializable>({{"MapId", "other"}});
    ASSERT_EQ(saved.size(), 1u);
    EXPECT_EQ(saved[0].TransformIdx, place);
    EXPECT_TRUE(saved[0].IsInteractionAreaShown);
    EXPECT_EQ(saved[0].EntityId, Unset);
  }
  Changes.EnableMonster({"other", ObjectType::Monster, "12"});
  const auto find = [this] { return Storage.Find<MonsterSerializable>({{"MapId", "other"}, {"Id", 12}}); };
  std::optional<MonsterSerializable> monster = find();
  ASSERT_TRUE(monster);
  EXPECT_EQ(monster->State, MonsterState::Spawned);
  EXPECT_TRUE(monster->PeacefulState);
  monster->State = MonsterState::WasDead;
  Storage.Save(*monster);
  Changes.EnableMonster({"other", ObjectType::Monster, "12"});
  EXPECT_EQ(find()->State, MonsterState::WasDead);
}

TEST_F(MapObjectChanges, AreRefusedWhereTheyMakeNoSense) {
  Changes.ChangePosition({"other", ObjectType::Obstacle, "crate"}, 3);
  Changes.ChangePosition({"other", ObjectType::Obstacle, "rock"}, 0);
  Changes.ChangePosition({"other", ObjectType::Obstacle, "nothing"}, 0);
  Changes.ChangePosition(Content.Map.Obstacles[0].FullIdTag, -1);
  EXPECT_TRUE(Storage.LoadAll<ObstacleSerializable>().empty());
  EXPECT_THROW(Changes.EnableMonster({"nowhere", ObjectType::Monster, "12"}), VarnholtException);
}

}  // namespace
}  // namespace Varnholt::Server
