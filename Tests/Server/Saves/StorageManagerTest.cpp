#include "App/Server/Saves/StorageManager.h"

#include <fcntl.h>
#include <gtest/gtest.h>

#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Saves/GameSerializable.h"
#include "Configs/Chests/MapChestConfig.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Ecs/World.h"
#include "Engine/Storage/DocumentFiles.h"
#include "Tests/Disasters.h"
#include "Tests/TemporaryFolder.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using std::filesystem::path;

// What the game says goes to a file, as on many devices.
class LogFile {
 public:
  explicit LogFile(const path& file) : _before(dup(STDERR_FILENO)) {
    const int log = open(file.c_str(), O_CREAT | O_WRONLY, 0600);
    dup2(log, STDERR_FILENO);
    close(log);
  }
  ~LogFile() {
    dup2(_before, STDERR_FILENO);
    close(_before);
  }

 private:
  int _before;
};

// A run of the game, as far as its save is concerned.
struct GameRun {
  GameRun(const path& data, const GameConfig& config) : Application({.Data = data}) {
    Storage.Init(Application, config);
    Storage.InitStorage();
  }
  ~GameRun() { Storage.DeactivateStorage(); }

  Engine::Application Application;
  StorageManager Storage;
};

class StorageManagers : public testing::Test {
 protected:
  static void Buy(StorageManager& storage, const std::string& product) {
    auto purchases = storage.Load<PurchasesSerializable>();
    purchases.Purchases.push_back({.ProductId = product});
    storage.Save(purchases);
  }
  static std::vector<std::string> Bought(StorageManager& storage) {
    std::vector<std::string> products;
    for (const PurchaseSaveData& purchase : storage.Load<PurchasesSerializable>().Purchases)
      products.push_back(purchase.ProductId);
    return products;
  }

  Engine::TemporaryFolder Folder;
  const GameConfig Config{.ContentVersion = 510,
                          .PeriodicEventsConfig = {.TimerRewardConfig = {.TimeInHours = 2}},
                          .PlanetsConfig = {.Planets = {{.MainLocation = "map"}}}};
  const path File = Folder.Path() / "GameData.db";
  const path Backup = Folder.Path() / "GameData_Backup.db";
};

TEST_F(StorageManagers, GiveBackWhatASavePassWrote) {
  Engine::ObjectId heroId;
  {
    GameRun run(Folder.Path(), Config);
    const auto save = run.Storage.LoadSave("map");
    EXPECT_EQ(run.Storage.IsPlayerDataRestoredFromSave(), false);
    EXPECT_EQ(save->Player.CurrentMapId, "map");

    Engine::World world("ServerWorld", run.Application.GetClock());
    const Engine::Entity hero = world.Create("Hero");
    world.Add<C_HeroTag>(hero);
    world.Add<C_EntityId>(hero, {1});
    world.Add<C_ObjectId>(hero, {save->GameWorld.Hero.ObjectId});
    world.Add<C_Inventory>(hero)->Inventory->AddItem(ItemType::Wood, 7);
    world.Add<C_EquipmentInventory>(hero);
    world.Add<C_HealthPoints>(hero, {3});
    // The chest has never been saved: its record keeps the id that it gets now.
    const Engine::Entity chest = world.Create("Chest");
    const MapChestConfig config{.FullIdTag = {.MapId = "map", .Id = "old_chest"}};
    world.Add<C_ChestTag>(chest);
    world.Add<C_ChestConfig>(chest, {&config});
    world.Add<C_EntityId>(chest, {5});
    world.Add<C_Cooldown>(chest);
    for (int i = 0; i < 3; ++i) {
      run.Storage.SaveData(hero);
      run.Storage.SaveData(chest);
      run.Storage.SaveAll(world);
    }
    heroId = save->GameWorld.Hero.ObjectId;
  }
  GameRun run(Folder.Path(), Config);
  const auto save = run.Storage.LoadSave("map");
  EXPECT_EQ(run.Storage.IsPlayerDataRestoredFromSave(), true);
  EXPECT_EQ(save->GameWorld.Hero.ObjectId, heroId);
  EXPECT_EQ(save->GameWorld.Hero.Inventory.GetStackableItemBy(ItemType::Wood), 7);
  EXPECT_EQ(save->GameWorld.Hero.Health, 3);
  EXPECT_EQ(run.Storage.LoadAll<HeroSerializable>().size(), 1u);
  EXPECT_EQ(run.Storage.LoadAll<ChestSerializable>().size(), 1u);
  EXPECT_EQ(save->GameWorld.ChestsById.at("old_chest").EntityId, 5);
  EXPECT_TRUE(save->GameWorld.ChestsById.at("old_chest").IsDissolved);
}

TEST_F(StorageManagers, KeepEverythingThatAFullDiskRefuses) {
  GameRun run(Folder.Path(), Config);
  Buy(run.Storage, "robot");
  {
    const LogFile log(Folder.Path() / "log.txt");
    const Engine::FullDisk disk(0);
    Buy(run.Storage, "ring");
    run.Storage.DeleteAll<OfferSerializable>();
    OfferSerializable offer{.InternalId = "new"};
    run.Storage.Save(offer);
    for (int i = 0; i < 500; ++i) run.Storage.SaveLastAvailableEntityId(i);
    // The game goes on with what it knows.
    EXPECT_EQ(Bought(run.Storage), (std::vector<std::string>{"robot", "ring"}));
    EXPECT_EQ(run.Storage.LoadAll<PlayerSerializable>().size(), 1u);
  }
  run.Storage.DeactivateStorage();
  run.Storage.InitStorage();
  EXPECT_EQ(Bought(run.Storage), (std::vector<std::string>{"robot", "ring"}));
  EXPECT_EQ(run.Storage.Find<OfferSerializable>()->InternalId, "new");
  EXPECT_EQ(run.Storage.LoadPlayerData().LastAvailableEntityId, 499);
}

TEST_F(StorageManagers, CountEachLogOnceThoughTheDiskRefusesIt) {
  GameRun run(Folder.Path(), Config);
  run.Storage.LoadPlayerData();
  EXPECT_TRUE(run.Storage.Backups().Make());
  const int before = run.Storage.LoadPlayerData().Stretches.back().v;
  {
    const LogFile log(Folder.Path() / "log.txt");
    const Engine::FullDisk disk(0);
    auto hero = run.Storage.Load<HeroSerializable>();
    for (int wood = 1; wood <= 5; ++wood) {
      hero.Inventory.SetStackableItem(ItemType::Wood, wood);
      run.Storage.Save(hero);
    }
  }
  run.Application.RunFrame(2);
  // The second copy is the same as the first, or another device would take it for a later one.
  for (int copy = 0; copy < 2; ++copy) {
    EXPECT_TRUE(run.Storage.Backups().Make());
    EXPECT_EQ(run.Storage.LoadPlayerData().Stretches.back().v, before + 1 + 5);
  }
}

TEST_F(StorageManagers, PutTimesInOrderThatAWrongClockWrote) {
  const auto yearsAhead = Engine::DateTime::FromDate(2035, 1, 1);
  GameRun run(Folder.Path(), Config);
  ChestSerializable chest;
  chest.MapId = "map";
  chest.CooldownStartTime = yearsAhead;
  run.Storage.Save(chest);
  TimerRewardSerializable reward{.RewardTime = yearsAhead};
  run.Storage.Save(reward);
  ShopDailyDealsSerializable deals{.AdsViewTime = yearsAhead};
  run.Storage.Save(deals);
  DailyRewardSerializable day{.AdvanceDayTime = yearsAhead};
  run.Storage.Save(day);

  const auto save = run.Storage.LoadSave("map");
  const Engine::DateTime now = run.Application.GetClock().UtcNow();
  EXPECT_EQ(save->GameWorld.ChestsById.at("").CooldownStartTime, now);
  EXPECT_EQ(save->TimerReward.RewardTime, now + Config.PeriodicEventsConfig.TimerRewardConfig.Time());
  EXPECT_LT(save->ShopDailyDealsSerializable.AdsViewTime, now.AddDays(2));
  EXPECT_EQ(save->DailyRewardSerializable.AdvanceDayTime, now);

  // Waits do not begin anew with each start.
  run.Application.GetClock().Pass(3600);
  const auto later = run.Storage.LoadSave("map");
  EXPECT_EQ(later->GameWorld.ChestsById.at("").CooldownStartTime, now);
  EXPECT_EQ(later->TimerReward.RewardTime, save->TimerReward.RewardTime);
  EXPECT_EQ(later->ShopDailyDealsSerializable.AdsViewTime, save->ShopDailyDealsSerializable.AdsViewTime);
}

TEST_F(StorageManagers, LoseNothingToAKill) {
  Engine::RunAndKill(50, [this](const std::function<void()>& report) {
    GameRun run(Folder.Path(), Config);
    for (int i = 0;; ++i) {
      run.Storage.Transact([&] {
        Buy(run.Storage, std::to_string(i));
        run.Storage.SaveLastAvailableEntityId(i + 1);
      });
      report();
    }
  });
  GameRun run(Folder.Path(), Config);
  EXPECT_GE(Bought(run.Storage).size(), 50u);
  EXPECT_EQ(Bought(run.Storage).size(), run.Storage.LoadPlayerData().LastAvailableEntityId);
}

TEST_F(StorageManagers, MakeWholeCopiesEachMinute) {
  GameRun run(Folder.Path(), Config);
  Engine::World world("ServerWorld", run.Application.GetClock());
  int made = 0;
  const Engine::Subscription count = run.Storage.Backups().Made.Subscribe([&](const path&) { ++made; });
  run.Storage.LoadSave("map");
  Buy(run.Storage, "robot");

  run.Application.RunFrame(59);
  run.Storage.SaveAll(world);
  run.Application.RunFrame(2);
  Buy(run.Storage, "ring");
  run.Storage.SaveAll(world);
  EXPECT_EQ(made, 1);

  // On a full disk the old backup stays, and the one that was asked for comes later.
  run.Storage.Backups().Request();
  {
    const Engine::FullDisk disk(1000);
    run.Storage.SaveAll(world);
  }
  EXPECT_TRUE(Engine::IsDocumentFileSound(Backup));
  EXPECT_EQ(made, 1);
  run.Application.RunFrame(30);
  run.Storage.SaveAll(world);
  EXPECT_EQ(made, 2);

  run.Storage.ReplaceSave(Backup);
  EXPECT_EQ(Bought(run.Storage), (std::vector<std::string>{"robot", "ring"}));
  EXPECT_FALSE(std::filesystem::exists(Backup));
}

TEST_F(StorageManagers, GoOnWithTheOldSaveWhenANewOneCannotTakeItsPlace) {
  GameRun run(Folder.Path(), Config);
  Buy(run.Storage, "robot");
  Folder.Write("cut.db", "SQLite format 3");
  EXPECT_THROW(run.Storage.ReplaceSave(Folder.Path() / "cut.db"), std::exception);
  EXPECT_EQ(Bought(run.Storage), std::vector<std::string>{"robot"});

  // A backup of the old save would bring it back.
  run.Storage.LoadPlayerData();
  EXPECT_TRUE(run.Storage.Backups().Make());
  run.Storage.ResetSave();
  EXPECT_FALSE(std::filesystem::exists(Backup));
  EXPECT_TRUE(Bought(run.Storage).empty());
}

}  // namespace
}  // namespace Varnholt::Server
