#include <gtest/gtest.h>

#include "App/Common/Components/Units.h"
#include "App/Common/Systems/S_CleanUp.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/App/Application.h"
#include "Tests/Common/FullMap.h"
#include "Tests/Common/TestGame.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using Numbers = std::map<std::string, int>;

// A run of the game that goes on with the save of the run before.
struct GameRun : TestGame {
  GameRun(FullMap& content, StorageManager& storage) : TestGame(content), Disk(storage) {
    const FullIdTag start = Save.GameWorld.HeroSpawnPointOnStart;
    Save = *Disk.LoadSave(content.Map.Id);
    Save.GameWorld.HeroSpawnPointOnStart = start;
    for (TestWorld* const side : {&Server, &Client})
      AddSystems<CleanupGroup, S_UnregisterEntity>(side->World);
    Step();
  }
  ~GameRun() {
    for (const Engine::Entity entity : Storage.Saved) Disk.SaveData(entity);
    Disk.SaveLastAvailableEntityId(Storage.LastAvailableEntityId);
    Disk.SaveAll(Server.World);
  }

  // The numbers of the server's world, which must be those of the client's.
  Numbers GetNumbers() {
    const Numbers numbers = Server.GetNumbers();
    EXPECT_EQ(numbers, Client.GetNumbers());
    return numbers;
  }

  StorageManager& Disk;
};

TEST(EntityNumbers, AreTheSameInBothWorldsAndInEveryRun) {
  Engine::TemporaryFolder folder;
  Engine::Application application({.Data = folder.Path()});
  FullMap content;
  // Nothing asks for these by number, so saves do not know them.
  content.Map.Decors.clear();
  StorageManager storage;
  storage.Init(application, content.Config);
  storage.InitStorage();

  Numbers atFirst;
  {
    GameRun run(content, storage);
    atFirst = run.GetNumbers();
    EXPECT_GT(atFirst.size(), 20u);
  }
  int nextNumber = 0;
  {
    GameRun run(content, storage);
    EXPECT_EQ(run.GetNumbers(), atFirst);

    // A monster is gone for good, and the client has something of its own.
    for (TestWorld* const side : {&run.Server, &run.Client})
      side->World.Destroy(side->World.SingleEntity<C_MonsterTag>());
    run.ClientRegistry.RegisterOwnEntity(run.Client.World, run.Client.World.Create("Spark"));
    run.Step();
    nextNumber = run.ServerRegistry.GetNextEntityId();
    EXPECT_EQ(nextNumber, run.ClientRegistry.GetNextEntityId());
  }
  content.Map.Chests.push_back(On<MapChestConfig>(FullMap::Locked, "new"));
  content.Map.CompleteTags();
  GameRun run(content, storage);
  Numbers later = run.GetNumbers();
  EXPECT_GT(later["Chest_0_1"], nextNumber);
  later.erase("Chest_0_1");
  EXPECT_EQ(later, atFirst);
}

}  // namespace
}  // namespace Varnholt::Server
