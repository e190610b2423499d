#include <gtest/gtest.h>

#include "App/Common/Components/Identity.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/App/Application.h"
#include "Engine/Records/Json.h"
#include "Tests/Common/TestGame.h"
#include "Tests/ProjectFile.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

TEST(WorldSaves, BringBackTheWorldThatWasSaved) {
  const Engine::TemporaryFolder folder;
  Engine::Application application({.Data = folder.Path()});
  StorageManager storage;
  std::string mapId;
  // Composes the map from the save, saves all of it, and tells how much the save had not known.
  const auto play = [&] {
    TestGame game(ProjectFile("Content"));
    storage.Init(application, *game.Config);
    storage.InitStorage();
    mapId = game.Save.GameWorld.Map.MapName;
    const FullIdTag start = game.Save.GameWorld.HeroSpawnPointOnStart;
    game.Save = *storage.LoadSave(mapId);
    game.Save.GameWorld.HeroSpawnPointOnStart = start;
    game.Step();
    for (const auto& [entity, id] : game.Server.World.Query<const C_ObjectId>()) storage.SaveData(entity);
    storage.SaveAll(game.Server.World);
    return game.Storage.Saved.size();
  };
  const auto saved = [&] { return Engine::ToJsonText(*storage.LoadSave(mapId), Engine::JsonForm::Typed); };

  EXPECT_GT(play(), 10u);
  const std::string first = saved();
  EXPECT_EQ(play(), 0u);
  EXPECT_EQ(saved(), first);
}

TEST(WorldSaves, LoseWhatHasLeftWhateverElseWasToBeSaved) {
  const Engine::TemporaryFolder folder;
  Engine::Application application({.Data = folder.Path()});
  SmallContent content;
  TestGame game(content);
  StorageManager storage;
  storage.Init(application, *game.Config);
  storage.InitStorage();
  game.Step();
  const Engine::Entity platform = game.Server.Find("UnlockerForHex_0_1");
  const auto savePlatform = [&] {
    storage.SaveData(platform);
    storage.SaveAll(game.Server.World);
    return storage.LoadAll<UnlockerSerializable>().size();
  };
  EXPECT_EQ(savePlatform(), 1u);
  storage.DeleteEntity(platform);
  EXPECT_EQ(savePlatform(), 0u);
}

}  // namespace
}  // namespace Varnholt::Server
