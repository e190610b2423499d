#include <gmock/gmock.h>
#include <malloc.h>

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Quests/ClientQuestManager.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Skins/SkinInfoWindow.h"
#include "App/Client/Skins/SkinsWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Saves/FeatureSaves.h"
#include "App/Common/Services/DesignData.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/Decors/DecorObjectType.h"
#include "Configs/GameConfig.h"
#include "Tests/Game/GameRun.h"

namespace Varnholt {
namespace {

using namespace Common;
using Client::ClientGameManager;

// A session on the first map. There is a copy of it, called "second".
class GameSession : public testing::Test {
 protected:
  GameSession() { EXPECT_TRUE(Start()); }

  bool Start() {
    Run.reset();
    Run = std::make_unique<GameRun>(Folder.Path());
    GameConfig& config = Run->Design();
    auto second = std::make_shared<MapConfig>(*config.MapConfigs.at(0));
    second->Id = second->MapProperties.SpawnPoint.MapId = "second";
    for (MapPointConfig& point : second->MapPoints) point.FullIdTag.MapId = "second";
    config.MapConfigs.push_back(second);
    config.PlanetsConfig.Planets.at(0).Locations.push_back("second");
    return Run->Play();
  }
  std::string MapId() { return Run->Client()->Single<C_CurrentMapConfig>().MapConfig->Id; }
  // The old world ends, another one comes.
  bool Changes() {
    return Run->Until([this] { return !Run->Client(); }) && Run->Play();
  }
  // Its place in the list.
  size_t AnotherLanguage() { return Run->App.GetLocalization().SelectedIndex() == 0 ? 1 : 0; }
  static size_t CountObjects(const Engine::SceneObject& object) {
    size_t count = 1;
    for (size_t i = 0; i < object.ChildCount(); ++i) count += CountObjects(object.Child(i));
    return count;
  }
  static bool HasError() {
    return ManagerFactory::Get<Client::UIManager>().Windows.IsOpened<Client::ErrorPopup>();
  }

  Engine::TemporaryFolder Folder;
  std::unique_ptr<GameRun> Run;
};

TEST_F(GameSession, GoesToOtherMapsAndStaysThere) {
  ManagerFactory::Get<ClientGameManager>().RequestToMoveToAnotherMap("second", std::nullopt);
  ASSERT_TRUE(Changes());
  EXPECT_EQ(MapId(), "second");
  ASSERT_TRUE(Start());
  EXPECT_EQ(MapId(), "second");
  // Devices correct their clocks all the time.
  Run->App.GetClock().SetUtc(Run->App.GetClock().UtcNow().AddSeconds(-2));
  EXPECT_FALSE(Run->Until([this] { return !Run->Client(); }, 5));
}

TEST_F(GameSession, EndsWhileWindowsAreOpen) {
  Client::WindowsManager& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  windows.Open<Client::SkinsWindow>();
  windows.Open<Client::SkinInfoWindow>(
      {.Skin = &ManagerFactory::Get<DesignData>().GameConfig->SkinsConfig.Configs.at(1)});
  Run->Wait(1);
  Run.reset();
}

TEST_F(GameSession, SpeaksAnotherLanguageAfterAReload) {
  const size_t language = AnotherLanguage();
  ManagerFactory::Get<ClientGameManager>().RequestChangeLocale(static_cast<int>(language));
  ASSERT_TRUE(Changes());
  EXPECT_EQ(Run->App.GetLocalization().SelectedIndex(), language);
  EXPECT_FALSE(HasError());
}

TEST_F(GameSession, ComesBackFromAMapThatCannotBeLoaded) {
  Run->App.GetAssets().Simulation().FailingKeys = {"HeroView"};
  ManagerFactory::Get<ClientGameManager>().RequestToMoveToAnotherMap("second", std::nullopt);
  ASSERT_TRUE(Run->Until([this] { return !Run->Client(); }));
  // Not even the way back works: the player is asked, instead of loading for ever.
  const auto isAsked = [] { return ManagerFactory::Get<Client::UIManager>().Windows.OpenedCount() > 0; };
  ASSERT_TRUE(Run->Until(isAsked));
  Run->Wait(1);
  Run->App.GetAssets().Simulation().FailingKeys.clear();
  Run->Tap("WarningPopupWithConfirmation/First");
  ASSERT_TRUE(Run->Play());
  EXPECT_NE(MapId(), "second");
  EXPECT_TRUE(HasError());
}

TEST_F(GameSession, ComesBackFromAMapThatCannotBeBuilt) {
  const FullIdTag nowhere{"second", ObjectType::SpawnPoint, "nowhere"};
  MapConfig& second = *ManagerFactory::Get<DesignData>().GameConfig->MapConfigs.back();
  const std::vector<std::pair<const char*, std::function<void()>>> faults{
      {"no spawn point",
       [&] { ManagerFactory::Get<ClientGameManager>().RequestToMoveToAnotherMap("second", nowhere); }},
      {"no tile",
       [&] {
         second.HexField[0].TileId = "None";
         ManagerFactory::Get<ClientGameManager>().RequestToMoveToAnotherMap("second", std::nullopt);
       }},
      {"no prefab",
       [&] {
         second.HexField[0].TileId = "Grass";
         second.Decors.emplace_back().Type = DecorObjectType{-1};
         ManagerFactory::Get<ClientGameManager>().RequestToMoveToAnotherMap("second", std::nullopt);
       }},
  };
  for (const auto& [fault, travel] : faults) {
    std::vector<std::string> errors;
    const Engine::Subscription log = Engine::Log::Listen([&](const Engine::LogEntry& entry) {
      if (entry.Severity != Engine::LogSeverity::Info) errors.push_back(entry.Text);
    });
    travel();
    ASSERT_TRUE(Changes()) << fault;
    EXPECT_EQ(MapId(), "planet02") << fault;
    EXPECT_TRUE(HasError()) << fault;
    EXPECT_LE(errors.size(), 2) << fault << ": " << testing::PrintToString(errors);
    Run->Wait(1);
    Run->Tap("ErrorPopup/Close");
  }
}

TEST_F(GameSession, BeginsANewRunThroughTheTimeRift) {
  Run->Wait(1);
  // The player has stepped through the door while the popup told him of it.
  ManagerFactory::Get<Client::ClientQuestManager>().DoContentEnd();
  Client::WindowsManager& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  const Engine::Subscription opened = windows.Opened.Subscribe(
      [](const Client::WindowBase* window) { ADD_FAILURE() << window->Object().Name() << " on the way"; });
  ManagerFactory::Get<ClientGameManager>().RequestPrepareToTimeRift();
  Run->Wait(0.5);
  EXPECT_EQ(windows.OpenedCount(), 0) << "above the loading screen";
  ASSERT_TRUE(Run->Play());
  EXPECT_EQ(ManagerFactory::Get<Server::StorageManager>().Load<TimeRiftSerializable>().RestartAmount, 1);
}

TEST_F(GameSession, TellsOnlyOnceOfAMapThatCouldNotBeLoaded) {
  ManagerFactory::Get<ClientGameManager>().RequestToMoveToAnotherMap(
      "second", FullIdTag{"second", ObjectType::SpawnPoint, "nowhere"});
  ASSERT_TRUE(Changes());
  Run->Wait(1);
  Run->Tap("ErrorPopup/Close");
  Run->Wait(1);
  ASSERT_FALSE(HasError());
  ManagerFactory::Get<ClientGameManager>().RequestPrepareToTimeRift();
  ASSERT_TRUE(Changes());
  EXPECT_FALSE(HasError());
}

TEST_F(GameSession, TellsOfOneFailureAfterTheOther) {
  const size_t language = AnotherLanguage();
  Run->App.GetAssets().Simulation().FailingKeys = {"Locale-" + Run->App.GetLocalization().Codes()[language],
                                                   "HeroView"};
  ManagerFactory::Get<ClientGameManager>().RequestChangeLocale(static_cast<int>(language));
  const auto isAsked = [] { return ManagerFactory::Get<Client::UIManager>().Windows.OpenedCount() > 0; };
  ASSERT_TRUE(Run->Until([this] { return !Run->Client(); }) && Run->Until(isAsked));
  Run->Wait(1);
  Run->App.GetAssets().Simulation().FailingKeys.clear();
  Run->Tap("WarningPopupWithConfirmation/First");
  ASSERT_TRUE(Run->Play());
  for (const char* const failure : {"map", "language"}) {
    Run->Wait(1);
    ASSERT_TRUE(HasError()) << failure;
    Run->Tap("ErrorPopup/Close");
  }
  Run->Wait(1);
  EXPECT_FALSE(HasError());
}

TEST_F(GameSession, LeavesNothingBehindOnOldMaps) {
  const auto reload = [this](int times) {
    for (int i = 0; i < times; ++i) {
      ManagerFactory::Get<ClientGameManager>().RequestToMoveToAnotherMap(i % 2 ? "second" : "planet02",
                                                                         std::nullopt);
      ASSERT_TRUE(Changes());
      Run->Wait(1);
    }
  };
  reload(6);
  const size_t objects = CountObjects(Run->App.GetScene().Root());

  const size_t memory = mallinfo2().uordblks;
  reload(40);
  EXPECT_NEAR(static_cast<double>(CountObjects(Run->App.GetScene().Root())), static_cast<double>(objects),
              20);
  // A leak of one world alone would take more than that.
  EXPECT_LT(mallinfo2().uordblks, memory + 1'500'000);
}

TEST_F(GameSession, SurvivesEveryPauseAndEnd) {
  for (const int moment : {0, 1, 7, 40, 90, 200}) {
    Run.reset();
    Run = std::make_unique<GameRun>(Folder.Path());
    for (int i = 0; i < moment; ++i) Run->Frame();
    Run->App.SetFocused(false);
    Run->App.SetPaused(true);
    Run->Frame();
    Run->App.SetPaused(false);
    Run->Frame();
    Run->App.SetFocused(true);
    EXPECT_TRUE(moment % 2 == 0 || Run->Play()) << moment;
  }
  ASSERT_TRUE(Start());
}

}  // namespace
}  // namespace Varnholt
