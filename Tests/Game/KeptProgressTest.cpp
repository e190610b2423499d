#include <gmock/gmock.h>

#include <fstream>
#include <numeric>

#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Client/Windows/WarningPopupWithConfirmation.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Saves/InventorySerializable.h"
#include "App/Game/CloudSaves/CloudSaveManager.h"
#include "App/Game/StartUp/SaveWarning.h"
#include "App/Server/Lockables/ServerLockableManager.h"
#include "App/Server/Saves/StorageManager.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Engine/Records/Json.h"
#include "Engine/Storage/DocumentStore.h"
#include "Engine/Storage/Files.h"
#include "Tests/Disasters.h"
#include "Tests/Game/GameRun.h"

namespace Varnholt {
namespace {

using namespace Common;
using Engine::DateTime;
using std::filesystem::path;

constexpr double SecondsToBackup = 65;

class KeptProgress : public testing::Test {
 protected:
  static Engine::World& WorldOf(GameRun& game) { return *game.App.GetWorlds().Find("ServerWorld"); }

  // Resources, coins, tools and land: what a player would miss.
  static std::string Progress(GameRun& game) {
    Engine::World& server = WorldOf(game);
    std::set<std::string> land;
    for (auto [hex] : server.Query<>().With<C_HexTag, C_LockableLockState_Unlocked>())
      land.insert(server.NameOf(hex));
    return Engine::ToJsonText(SerializeInventory(GetHeroInventory(server)), Engine::JsonForm::Compact) +
           std::accumulate(land.begin(), land.end(), std::string());
  }

  // Some of everything.
  static void Earn(GameRun& game, const std::string& land = {}) {
    auto& trades = ManagerFactory::Get<Server::ServerTransactionManager>();
    for (const ItemAmount& item : {ItemAmount(ItemType::Wood, 198), ItemAmount(ItemType::HardCurrency, 7),
                                   ItemAmount(ItemType::Axe, 1)})
      EXPECT_TRUE(trades.ApplyTransactionImmediate(Server::Transaction::Gain(item)));
    Engine::World& server = WorldOf(game);
    if (!land.empty()) {
      ManagerFactory::Get<Server::ServerLockableManager>().Unlock(
          server.Single<C_HexesCache>().Find(HexCoords::FromText(land).ToId()));
    }
    game.Wait(3);
  }

  static bool IsAsked() {
    return ManagerFactory::Get<Client::UIManager>().Windows.IsOpened<Client::SignInWarningPopup>();
  }
  static bool IsWarned() {
    return ManagerFactory::Get<Client::UIManager>().Windows.IsOpened<Client::WarningPopupWithConfirmation>();
  }

  // The next start, an hour later, finds this and asks nothing.
  void ExpectAfterStart(const std::string& progress) {
    GameRun game(Folder.Path());
    Now = Now.AddSeconds(3600);
    game.App.GetClock().SetUtc(Now);
    ASSERT_TRUE(game.Play());
    EXPECT_FALSE(IsAsked());
    EXPECT_EQ(Progress(game), progress);
  }

  Engine::TemporaryFolder Folder;
  const path Save = Folder.Path() / "GameData.db";
  DateTime Now = DateTime::FromDate(2025, 3, 7, 12);
};

TEST_F(KeptProgress, IsThereAfterAClockWasWrong) {
  std::string progress;
  {
    GameRun game(Folder.Path());
    game.App.GetClock().SetUtc(Now.AddDays(1));
    ASSERT_TRUE(game.Play());
    Earn(game, "0_1");
    game.Wait(SecondsToBackup);
    game.App.GetClock().SetUtc(Now);
    game.App.Info().IsOnline = false;
    game.Wait(5);
    Earn(game, "1_1");
    game.Wait(SecondsToBackup);
    progress = Progress(game);
  }
  ExpectAfterStart(progress);
}

TEST_F(KeptProgress, IsThereAfterStartsWithoutTheCloud) {
  using Kind = Engine::ServiceEnding::Kind;
  const std::function<void(GameRun&)> troubles[] = {
      [](GameRun&) {},
      [](GameRun& game) { game.Set("CloudFiles.Download", Kind::Failure); },
      [](GameRun& game) { game.Set("CloudFiles.Download", Kind::Waiting); },
      [](GameRun& game) { game.App.Info().IsOnline = false; },
  };
  for (const auto& trouble : troubles) {
    std::string progress;
    {
      GameRun game(Folder.Path());
      trouble(game);
      ASSERT_TRUE(game.Play());
      Earn(game);
      game.Wait(SecondsToBackup);
      progress = Progress(game);
    }
    ExpectAfterStart(progress);
  }
  GameRun game(Folder.Path());
  ASSERT_TRUE(game.Play());
  EXPECT_TRUE(ManagerFactory::Get<CloudSaveManager>().IsLoggedIn());
}

TEST_F(KeptProgress, ComesBackFromTheBackup) {
  std::string progress;
  {
    GameRun game(Folder.Path());
    game.App.Info().IsOnline = false;
    ASSERT_TRUE(game.Play());
    Earn(game, "0_1");
    game.Wait(SecondsToBackup);
    progress = Progress(game);
  }
  const std::function<void()> disasters[] = {
      [this] {
        std::string content = *Engine::ReadFile(Save);
        for (size_t place = 0; (place = content.find("\"Inventory\":", place)) != std::string::npos; ++place)
          content[place + 11] ^= 1 << 4;
        std::ofstream(Save, std::ios::binary) << content;
      },
      [this] { std::filesystem::remove(Save); },
  };
  for (const auto& strike : disasters) {
    strike();
    GameRun game(Folder.Path());
    game.App.Info().IsOnline = false;
    ASSERT_TRUE(game.Play());
    EXPECT_TRUE(IsWarned());
    EXPECT_EQ(Progress(game), progress);
  }
}

TEST_F(KeptProgress, WaitsForAnUpdateOfTheGame) {
  { GameRun(Folder.Path()).Play(); }
  Engine::Clock clock;
  Engine::DocumentStore store(clock);
  store.Open(Save);
  Engine::JsonValue player = *store.FirstDocument("Players");
  player["ContentVersion"] = 99999;
  player["Unknown"] = 7;
  store.SaveDocument("Players", player);
  store.Close();
  const std::string before = *Engine::ReadFile(Save);
  {
    GameRun game(Folder.Path());
    EXPECT_FALSE(game.Play(20));
    EXPECT_TRUE(IsWarned());
  }
  EXPECT_EQ(Engine::ReadFile(Save), before);
}

TEST_F(KeptProgress, IsNotLostOnAFullDiskWithoutAWord) {
  GameRun game(Folder.Path());
  ASSERT_TRUE(game.Play());
  const auto isTold = [] {
    return ManagerFactory::Get<Client::UIManager>().Windows.IsOpened<Client::ErrorPopup>();
  };
  {
    const Engine::FullDisk disk(0);
    Earn(game);
    EXPECT_FALSE(isTold());
    EXPECT_FALSE(Leave(game.App));
    EXPECT_TRUE(isTold());
    ManagerFactory::Get<Client::UIManager>().Windows.Close<Client::ErrorPopup>();
    game.Wait(5);
    EXPECT_TRUE(isTold());
  }
  game.Wait(2);
  EXPECT_EQ(ManagerFactory::Get<Server::StorageManager>().SecondsWithoutSaving(), 0);
}

}  // namespace
}  // namespace Varnholt
