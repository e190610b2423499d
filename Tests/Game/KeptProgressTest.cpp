#include <gmock/gmock.h>

#include <fstream>
#include <numeric>
#include <regex>

#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Client/Windows/WarningPopupWithConfirmation.h"
#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Saves/InventorySerializable.h"
#include "App/Common/Saves/PlayerSaves.h"
#include "App/Common/Services/DiContext.h"
#include "App/Game/CloudSaves/CloudSaveManager.h"
#include "App/Game/StartUp/SaveWarning.h"
#include "App/Server/Gears/EquipmentManager.h"
#include "App/Server/Lockables/ServerLockableManager.h"
#include "App/Server/Saves/StorageManager.h"
#include "App/Server/Skins/ServerSkins.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/GameConfig.h"
#include "Configs/Gears/GearType.h"
#include "Engine/Records/Json.h"
#include "Engine/Storage/DocumentStore.h"
#include "Engine/Storage/Files.h"
#include "Tests/Disasters.h"
#include "Tests/Game/CoinPacks.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;
using Engine::DateTime;
using std::filesystem::path;

constexpr double SecondsToBackup = 100;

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

  // The progress without the wood, which a hero beside a tree keeps gathering.
  static std::string Treasures(GameRun& game) {
    return std::regex_replace(Progress(game), std::regex(R"(\{"k":1,"v":\d+\},?)"), "");
  }

  // Gives the hero some of everything, and more coins where he opens no land.
  static void Earn(GameRun& game, const std::string& land = {}) {
    auto& trades = ManagerFactory::Get<Server::ServerTransactionManager>();
    for (const ItemAmount& item :
         {ItemAmount{ItemType::Wood, 198}, ItemAmount{ItemType::HardCurrency, land.empty() ? 900 : 700},
          ItemAmount{ItemType::Axe, 1}})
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

  static void Answer(GameRun& game, const std::string& popup, const std::string& button) {
    game.Tap(popup + "/Panel/Answers/" + button);
    game.Wait(1);
  }

  // Takes the copy in the cloud or the save of this device, and gives up the other one.
  static void Choose(GameRun& game, bool takesCopy) {
    const char* const answer = takesCopy ? "First" : "Second";
    const int coins = SummarizeSave(ManagerFactory::Get<Server::StorageManager>())->Coins;
    Answer(game, "SignInWarningPopup", answer);
    const auto* const question =
        ManagerFactory::Get<Client::UIManager>().Windows.Find<Client::ConfirmationPopup>();
    ASSERT_TRUE(question);
    EXPECT_EQ(question->GetData().Text.find(std::to_string(coins)) != std::string::npos, takesCopy)
        << "He reads which journey would be gone: " << question->GetData().Text;
    Answer(game, "ConfirmationPopup", "Second");
    EXPECT_TRUE(IsAsked()) << "He hesitates, and is back at the choice";
    Answer(game, "SignInWarningPopup", answer);
    Answer(game, "ConfirmationPopup", "First");
  }

  // A game on a device of this name, which ends after its progress has reached the cloud.
  std::string PlayOn(const std::string& device, const std::string& land = "0_1") {
    std::filesystem::create_directory(Folder.Path() / device);
    GameRun game(Folder.Path() / device);
    EXPECT_TRUE(game.Play());
    Earn(game, land);
    game.Wait(SecondsToBackup);
    return Treasures(game);
  }

  static void Change(const path& save, const std::string& collection,
                     const std::function<void(Engine::JsonValue& document)>& change) {
    Engine::Clock clock;
    Engine::DocumentStore store(clock);
    store.Open(save);
    Engine::JsonValue document = *store.FirstDocument(collection);
    change(document);
    store.SaveDocument(collection, document);
    store.Close();
  }

  // No migration can bring it up to date any more.
  static void MakeOutdated(const path& save) {
    Change(save, "Players", [](auto& player) { player["ContentVersion"] = 103; });
    Change(save, "Hero", [](auto& hero) {
      hero["Inventory"]["StackableItems"] = Engine::ParseJson(R"({"Moonstone": 3})");
    });
  }

  static int PaidCoins() { return CoinsIn("coins_small", true); }
  static void BuyCoins(const path& save) {
    Change(save, "Purchases", [](auto& purchases) {
      purchases["Purchases"] = Engine::ParseJson(R"([{"ProductId": "coins_small", "Payments": ["a"]}])");
    });
  }
  // The same progress with the coins that were bought.
  static std::string AddPaidCoins(const std::string& progress) {
    const std::string name = fmt::format(R"("k":{},"v":)", static_cast<int>(ItemType::HardCurrency));
    const size_t start = progress.find(name) + name.size(), end = progress.find('}', start);
    return progress.substr(0, start) + std::to_string(std::stoi(progress.substr(start)) + PaidCoins()) +
           progress.substr(end);
  }

  // The next start, an hour later, finds this progress and asks nothing.
  void ExpectAfterStart(const std::string& progress) {
    GameRun game(Folder.Path());
    Now = Now.AddSeconds(3600);
    game.App.GetClock().SetUtc(Now);
    ASSERT_TRUE(game.Play());
    EXPECT_FALSE(IsAsked());
    EXPECT_EQ(Progress(game), progress);
  }

  // The copy in the cloud.
  const path Copy = "Cloud/users/cloud-local-player/TestSave.db";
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

TEST_F(KeptProgress, ReachesTheCloudOnceThereIsANetwork) {
  GameRun game(Folder.Path());
  game.App.Info().IsOnline = false;
  ASSERT_TRUE(game.Play());
  Earn(game);
  ASSERT_TRUE(game.Travel("cave01", "entrance"));
  game.App.Info().IsOnline = true;
  // The connection is looked at every twenty seconds.
  EXPECT_TRUE(game.Until([this] { return std::filesystem::exists(Folder.Path() / Copy); }, 30));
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
      [this] { Engine::DamageDocuments(Save, "Inventory"); },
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

TEST_F(KeptProgress, ComesBackFromTheCloudWhenTheBackupIsDamagedToo) {
  const std::string treasures = PlayOn("phone");
  for (const char* const file : {"GameData.db", "GameData_Backup.db"})
    Engine::DamageDocuments(Folder.Path() / "phone" / file, "Inventory");
  GameRun game(Folder.Path() / "phone");
  ASSERT_TRUE(game.Play());
  EXPECT_TRUE(IsWarned());
  EXPECT_FALSE(IsAsked());
  EXPECT_EQ(Treasures(game), treasures);
}

TEST_F(KeptProgress, IsNeverLostWithoutAWord) {
  const auto start = [this](bool isWarned) {
    GameRun game(Folder.Path());
    ASSERT_TRUE(game.Play());
    EXPECT_EQ(IsWarned(), isWarned);
    game.Wait(SecondsToBackup);
    if (isWarned) Answer(game, "WarningPopupWithConfirmation", "First");
  };
  // The very first start was killed at once.
  std::ofstream{Save};
  start(false);

  std::filesystem::remove_all(Folder.Path() / "Cloud");
  for (const char* const file : {"GameData.db", "GameData_Backup.db"})
    Folder.Write(file, "nothing that anyone could read");
  // The player goes on, but has not read the message when the game ends.
  {
    GameRun game(Folder.Path());
    ASSERT_TRUE(game.Play());
    Earn(game, "0_1");
  }
  EXPECT_TRUE(std::filesystem::exists(Folder.Path() / "GameData.db.damaged"));
  start(true);
  start(false);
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

TEST_F(KeptProgress, ComesBackWhenTheSaveCannotBeBroughtUpToDate) {
  std::filesystem::create_directory(Folder.Path() / "new");
  { GameRun(Folder.Path() / "new").Play(); }
  const std::string treasures = PlayOn("phone");
  for (const bool hasBackup : {true, false}) {
    SCOPED_TRACE(hasBackup);
    const path data = Folder.Path() / (hasBackup ? "backup" : "cloud");
    std::filesystem::copy(Folder.Path() / "phone", data, std::filesystem::copy_options::recursive);
    MakeOutdated(data / "GameData.db");
    BuyCoins(data / "GameData.db");
    if (hasBackup) {
      // The save that once made way for this one knows nothing of what he has done since.
      std::filesystem::copy_file(Folder.Path() / "new/GameData.db", data / "GameData_Previous.db");
    } else {
      std::filesystem::remove(data / "GameData_Backup.db");
    }
    GameRun game(data);
    EXPECT_FALSE(game.Play(10));
    Answer(game, "WarningPopupWithConfirmation", "First");
    EXPECT_FALSE(game.Play(1));
    if (!hasBackup) {
      // The copy does not arrive. He reads so, and is asked anew.
      game.Set("CloudFiles.Download", Engine::ServiceEnding::Kind::Failure);
      Answer(game, "WarningPopupWithConfirmation", "First");
      Answer(game, "ErrorPopup", "First");
      game.Set("CloudFiles.Download", Engine::ServiceEnding::Kind::Success);
    }
    // Takes the backup, or the copy in the cloud.
    Answer(game, "WarningPopupWithConfirmation", "First");
    ASSERT_TRUE(game.Play());
    game.Wait(3);
    EXPECT_EQ(Treasures(game), AddPaidCoins(treasures));
  }
}

TEST_F(KeptProgress, EndsOnlyWhenNoCopyCanBeBroughtUpToDate) {
  const std::string progress = PlayOn("phone");
  const path phone = Folder.Path() / "phone", save = phone / "GameData.db";
  MakeOutdated(save);
  BuyCoins(save);
  std::filesystem::copy_file(save, phone / "GameData_Backup.db",
                             std::filesystem::copy_options::overwrite_existing);
  {
    GameRun game(phone);
    game.App.Info().IsOnline = false;
    EXPECT_FALSE(game.Play(10));
    // Try again, take the backup, begin anew.
    for (const char* const button : {"First", "First", "Second"}) {
      EXPECT_FALSE(game.Play(1));
      Answer(game, "WarningPopupWithConfirmation", button);
    }
    EXPECT_TRUE(game.Play());
    game.Wait(3);
    EXPECT_EQ(GetHeroInventory(WorldOf(game)).GetItemAmount(ItemType::HardCurrency), PaidCoins());
  }
  // The cloud could not be asked before. Its copy has the journey, and what was bought comes along.
  GameRun game(phone);
  EXPECT_TRUE(game.Play(10));
  EXPECT_FALSE(IsAsked());
  game.Wait(3);
  EXPECT_EQ(Treasures(game), AddPaidCoins(progress));
}

TEST_F(KeptProgress, IsNotGivenUpByADoubleTap) {
  PlayOn("phone");
  const path phone = Folder.Path() / "phone";
  MakeOutdated(phone / "GameData.db");
  std::filesystem::remove(phone / "GameData_Backup.db");
  GameRun game(phone);
  game.App.Info().IsOnline = false;
  EXPECT_FALSE(game.Play(10));
  // "Try again" lies where "Begin anew" comes up next.
  const glm::vec2 place =
      game.App.GetInterface().FindTapPoint("WarningPopupWithConfirmation/First") - glm::vec2(100, 0);
  for (int tap = 0; tap < 3; ++tap) {
    game.App.GetTouches().Press(0, place);
    game.Frame();
    game.App.GetTouches().Release(0, place);
    game.Wait(0.3);
  }
  EXPECT_FALSE(game.Play(10));
  EXPECT_TRUE(IsWarned());
}

TEST_F(KeptProgress, ArrivesFromTheCloudWhileASceneIsPlayed) {
  const path phone = Folder.Path() / "phone", tablet = Folder.Path() / "tablet";
  const std::string treasures = PlayOn("phone");
  std::filesystem::create_directory(tablet);
  std::filesystem::copy(phone / "Cloud", tablet / "Cloud", std::filesystem::copy_options::recursive);
  GameRun game(tablet);
  game.Set("GamesSignIn.Authenticate", Engine::ServiceEnding::Kind::Cancelled);
  ManagerFactory::Get<Client::ClientGameManager>().State.ForcedGameplay = false;
  const auto isSceneOn = [] { return ManagerFactory::Get<Client::ScenarioManager>().HasActiveScenarios(); };
  ASSERT_TRUE(game.Play());
  // Somebody talks, and goes on only when the player has read it.
  game.Wait(5);
  ASSERT_TRUE(isSceneOn());
  Earn(game);
  // Whoever has waited long enough for a sign-in plays on.
  game.Set("GamesSignIn.Authenticate", Engine::ServiceEnding::Kind::Waiting);
  ManagerFactory::Get<CloudSaveManager>().Login();
  game.Wait(10);
  game.Tap("SignInLoadingWindow/Close");
  EXPECT_TRUE(game.Play(1));
  game.Set("GamesSignIn.Authenticate", Engine::ServiceEnding::Kind::Success, "local-player");
  ManagerFactory::Get<CloudSaveManager>().Login();
  ASSERT_TRUE(game.Until(IsAsked));
  EXPECT_TRUE(isSceneOn());
  Choose(game, true);
  game.Wait(10);
  ASSERT_TRUE(game.Client());
  EXPECT_EQ(Treasures(game), treasures);
}

TEST_F(KeptProgress, IsWhollyTheOneThatThePlayerChooses) {
  for (const bool isUsable : {true, false}) {
    SCOPED_TRACE(isUsable);
    // The same hero goes on in two places.
    const std::string name = isUsable ? "phone" : "old phone";
    const path phone = Folder.Path() / name, tablet = Folder.Path() / (name + "'s copy");
    PlayOn(name);
    std::filesystem::copy(phone, tablet, std::filesystem::copy_options::recursive);
    std::filesystem::remove_all(tablet / "Cloud");
    std::filesystem::create_directory_symlink(phone / "Cloud", tablet / "Cloud");
    std::string expected = PlayOn(name, "1_1");
    if (!isUsable) {
      MakeOutdated(phone / Copy);
      BuyCoins(phone / Copy);
    }
    const std::optional<std::string> copy = Engine::ReadFile(phone / Copy);

    GameRun game(tablet);
    game.Set("CloudFiles.Download", Engine::ServiceEnding::Kind::Failure);
    ASSERT_TRUE(game.Play());
    Earn(game);
    if (!isUsable) expected = AddPaidCoins(Treasures(game));
    game.Set("CloudFiles.Download", Engine::ServiceEnding::Kind::Success);
    ManagerFactory::Get<CloudSaveManager>().Login();
    ASSERT_TRUE(game.Until(IsAsked));
    // A clock that is set right does not take the question away.
    game.App.GetClock().SetUtc(game.App.GetClock().UtcNow().AddSeconds(-600));
    game.Wait(3);
    EXPECT_TRUE(IsAsked());
    Choose(game, true);
    game.Wait(2);
    EXPECT_EQ(IsWarned(), !isUsable);
    if (!isUsable) Answer(game, "WarningPopupWithConfirmation", "First");
    game.Wait(isUsable ? 10 : SecondsToBackup);
    EXPECT_EQ(Treasures(game), expected);
    // Another version of the game may still be able to play it.
    if (!isUsable) {
      EXPECT_TRUE(Engine::ReadFile(phone / Copy) == copy);
    }
  }
}

TEST_F(KeptProgress, IsAskedForDuringPlayWhenAnotherDeviceWentOn) {
  const path phone = Folder.Path() / "phone", tablet = Folder.Path() / "tablet";
  PlayOn("phone");
  std::filesystem::copy(phone, tablet, std::filesystem::copy_options::recursive);
  const std::string treasures = PlayOn("tablet", "1_1");
  BuyCoins(tablet / Copy);
  for (const bool takesCopy : {false, true}) {
    SCOPED_TRACE(takesCopy);
    const path data = Folder.Path() / (takesCopy ? "one" : "other");
    std::filesystem::copy(phone, data, std::filesystem::copy_options::recursive);
    GameRun game(data);
    ASSERT_TRUE(game.Play());
    Earn(game);
    const std::string expected = takesCopy ? treasures : AddPaidCoins(Treasures(game));
    std::filesystem::copy_file(tablet / Copy, data / Copy, std::filesystem::copy_options::overwrite_existing);
    ASSERT_TRUE(game.Until(IsAsked, SecondsToBackup));
    Choose(game, takesCopy);
    game.Wait(10);
    EXPECT_EQ(Treasures(game), expected);
  }
}

TEST_F(KeptProgress, IsNotPlayedOnByAnotherPlayerWhoseCopyIsOutdated) {
  const std::string treasures = PlayOn("phone");
  const path phone = Folder.Path() / "phone", users = phone / "Cloud/users";
  std::filesystem::copy(users / "cloud-local-player", users / "cloud-bert");
  MakeOutdated(users / "cloud-bert/TestSave.db");
  {
    GameRun game(phone);
    game.Set("GamesSignIn.Authenticate", Engine::ServiceEnding::Kind::Success, "anna");
    ASSERT_TRUE(game.Play());
  }
  {
    GameRun game(phone);
    game.Set("GamesSignIn.Authenticate", Engine::ServiceEnding::Kind::Success, "bert");
    for (const char* const popup : {"SignInWarningPopup", "WarningPopupWithConfirmation"}) {
      EXPECT_FALSE(game.Play(10));
      Answer(game, popup, "First");
    }
    ASSERT_TRUE(game.Play());
    EXPECT_EQ(GetHeroInventory(WorldOf(game)).GetItemAmount(ItemType::HardCurrency), 0);
  }
  GameRun game(phone);
  game.Set("GamesSignIn.Authenticate", Engine::ServiceEnding::Kind::Success, "anna");
  ASSERT_TRUE(game.Play());
  EXPECT_EQ(Treasures(game), treasures);
}

TEST_F(KeptProgress, IsNotResetByATimeRiftThatBeganInAnotherSave) {
  const std::string treasures = PlayOn("phone");
  std::filesystem::create_directory(Folder.Path() / "tablet");
  GameRun game(Folder.Path() / "tablet");
  ASSERT_TRUE(game.Play());
  ManagerFactory::Get<Client::ClientGameManager>().RequestPrepareToTimeRift();
  game.Frame();
  ManagerFactory::Get<Server::StorageManager>().ReplaceSave(Folder.Path() / "phone/GameData.db");
  ManagerFactory::Get<Client::ClientGameManager>().RequestToLoadSave();
  game.Wait(10);
  ASSERT_TRUE(game.Client());
  EXPECT_EQ(Treasures(game), treasures);
}

// If each start made the save grow, the player would be asked which of two equal saves shall go on.
TEST_F(KeptProgress, DoesNotGrowByStartingTheGame) {
  // Outfits, gear and the calendar are compared with the design data at each start.
  {
    GameRun game(Folder.Path());
    ASSERT_TRUE(game.Play());
    Engine::World& server = WorldOf(game);
    for (const SkinConfig& skin : server.Single<C_SkinsConfig>().Config->Configs) {
      if (!skin.Bonuses.empty()) Server::GrantSkin(server, skin);
    }
    ManagerFactory::Get<Server::EquipmentManager>().PutOn(EquipType::Snack,
                                                          {GearType::Gum, RarityType::Rare});
    const auto& features = ManagerFactory::Get<ConfigManager>().GetGameConfig().FeaturesConfig;
    ManagerFactory::Get<Server::ServerTransactionManager>().ApplyTransactionImmediate(
        Server::Transaction::Gain(
            {ItemType::Token, TokenRegistry::GetIntToken(features.DailyRewardFeatureConfig.EnableToken)}));
    game.Wait(3);
  }
  const auto start = [this] {
    GameRun game(Folder.Path());
    EXPECT_TRUE(game.Play());
    // The game ends before the hero's axe finds a tree.
    game.Wait(0.2);
    return ManagerFactory::Get<Server::StorageManager>().LoadPlayerData().Stretches;
  };
  start();
  const Server::SaveHistory first = start();
  EXPECT_EQ(start(), first);
}

TEST_F(KeptProgress, HasNoBonusForLongerAfterAClockWasAhead) {
  constexpr double Length = 1800;
  const auto bonusesOf = [](GameRun& game) -> BonusManager& {
    return ServicesOf(WorldOf(game)).Need<BonusManager>();
  };
  const auto secondsLeft = [&](GameRun& game) {
    const Engine::Entity bonus =
        bonusesOf(game).TryGetFeaturedBonusActivated(BonusFeatureType::Respawn, BonusType::MoveSpeed);
    return (WorldOf(game).At<C_TargetTime>(bonus).TargetTime - game.App.GetClock().UtcNow()).Seconds();
  };
  for (const double ahead : {365.0 * 86400, 900.0}) {
    {
      GameRun game(Folder.Path());
      game.App.GetClock().SetUtc(Now.AddSeconds(ahead));
      ASSERT_TRUE(game.Play());
      bonusesOf(game).AddBonusToEntity(WorldOf(game).SingleEntity<C_HeroTag>(),
                                       {.BonusType = BonusType::MoveSpeed,
                                        .BonusFeatureType = BonusFeatureType::Respawn,
                                        .BonusValue = 1,
                                        .BonusTargetTime = game.App.GetClock().UtcNow().AddSeconds(Length)});
      game.Wait(0.1);
    }
    GameRun game(Folder.Path());
    game.App.GetClock().SetUtc(Now);
    ASSERT_TRUE(game.Play());
    EXPECT_NEAR(secondsLeft(game), Length, 60);

    // The bonus also ends in time when the clock is set right during play.
    game.App.GetClock().Pass(600);
    game.App.GetClock().SetUtc(Now);
    game.Wait(5);
    ASSERT_TRUE(game.Play());
    EXPECT_NEAR(secondsLeft(game), Length - 600, 60);
    bonusesOf(game).RemoveBonus(BonusFeatureType::Respawn, BonusType::MoveSpeed, {});
    game.Wait(0.1);
  }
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

  // A browser takes the files from the game, but cannot keep them.
  ManagerFactory::Get<Client::UIManager>().Windows.Close<Client::ErrorPopup>();
  game.App.Info().SecondsWithoutKeeping = 6;
  game.Wait(1);
  EXPECT_TRUE(isTold());
}

}  // namespace
}  // namespace Varnholt
