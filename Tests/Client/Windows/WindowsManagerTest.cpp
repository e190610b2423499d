#include <gmock/gmock.h>

#include "App/Client/Windows/WindowsManager.h"

#include "App/Client/LoadingScreen/LoadingScreenView.h"
#include "App/Client/Raids/RaidsWindow.h"
#include "App/Client/Windows/WarningPopupWithConfirmation.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/TypeName.h"
#include "Engine/Ui/Button.h"
#include "Tests/Client/InterfaceTest.h"

namespace Varnholt::Client {
namespace {

using testing::ElementsAre;

class WindowsManagerTest : public InterfaceTest {
 protected:
  WindowsManagerTest() {
    Registry.LoadingScreen->HideLoading();
    _log += UI.Windows.Opened.Subscribe([this](WindowBase* window) { Log("+" + window->Object().Name()); });
    _log += UI.Windows.Closed.Subscribe([this](WindowBase* window) { Log("-" + window->Object().Name()); });
  }

  void Log(std::string line) { _lines.push_back(std::move(line)); }
  std::vector<std::string> TakeLog() { return std::exchange(_lines, {}); }
  bool CanTap(const std::string& path) {
    try {
      App.GetInterface().FindTapPoint(path);
      return true;
    } catch (const std::exception&) {
      return false;
    }
  }

 private:
  Engine::Subscriptions _log;
  std::vector<std::string> _lines;
};

TEST_F(WindowsManagerTest, EachWindowIsFoundByItsClass) {
  for (const std::string& key : App.GetAssets().Keys(Engine::Prefab::AssetKind, "windows")) {
    const Engine::AssetRef<Engine::Prefab> prefab = App.GetAssets().Get<Engine::Prefab>(key);
    const WindowBase* const window = prefab->Find<WindowBase>();
    ASSERT_TRUE(window) << key;
    EXPECT_EQ(Engine::ShortTypeName(typeid(*window)), key);
    bool hasBackButton = false;
    window->Object().VisitTree<Engine::Button>(
        [&](const Engine::Button& button) { hasBackButton |= button.IsBackButton(); });
    EXPECT_TRUE(hasBackButton) << key << ": the back button would leave the game";
  }
}

TEST_F(WindowsManagerTest, OnlyTheWindowOnTopTakesTouches) {
  UI.Windows.Open<ErrorPopup>({.Title = "Error"});
  UI.Windows.Open<ConfirmationPopup>({.Title = "Question"});
  Settle();
  EXPECT_FALSE(CanTap("ErrorPopup/Close"));
  Tap("ConfirmationPopup/Close");
  Settle();
  EXPECT_THAT(TakeLog(), ElementsAre("+ErrorPopup", "+ConfirmationPopup", "-ConfirmationPopup"));
  Tap("ErrorPopup/Close");
  Settle();
  EXPECT_EQ(UI.Windows.OpenedCount(), 0);
}

TEST_F(WindowsManagerTest, AWarningStaysOnTopOfWhatOpensLater) {
  OpenNoInternetPopup([this] { Log("again"); });
  UI.Windows.Open<ErrorPopup>({.Title = "Error"});
  Settle();
  EXPECT_FALSE(CanTap("ErrorPopup/Close"));
  EXPECT_FALSE(CanTap("WarningPopupWithConfirmation/Close"));
  Tap("WarningPopupWithConfirmation/First");
  Settle();
  EXPECT_TRUE(CanTap("ErrorPopup/Close"));
  EXPECT_THAT(TakeLog(), ElementsAre("+WarningPopupWithConfirmation", "+ErrorPopup", "again",
                                     "-WarningPopupWithConfirmation"));
}

TEST_F(WindowsManagerTest, RaidsStayOpenWhileAnAdPaysForTheStart) {
  auto& pause = Common::ManagerFactory::Get<Common::PauseStatusManager>();
  UI.Windows.Open<RaidsWindow>();
  Settle();
  pause.OnAdsStart();
  Tap("RaidsWindow/Close");
  Settle();
  EXPECT_EQ(UI.Windows.OpenedCount(), 1);
  pause.OnAdsFinish();
  Tap("RaidsWindow/Close");
  Settle();
  EXPECT_EQ(UI.Windows.OpenedCount(), 0);
}

TEST_F(WindowsManagerTest, OnlyButtonsAnswerWhichSaveGoesOn) {
  UI.Windows.Open<SignInWarningPopup>({.Title = "Cloud"});
  Settle();
  App.GetTouches().Press(0, {20, 20});
  App.GetTouches().Release(0, {20, 20});
  Settle();
  EXPECT_TRUE(UI.Windows.IsOpened<SignInWarningPopup>());
  Tap("SignInWarningPopup/Close");
  Settle();
  EXPECT_FALSE(UI.Windows.IsOpened<SignInWarningPopup>());
}

TEST_F(WindowsManagerTest, AnAnswerMayAskAgain) {
  const auto ask = [this](auto& self, int count) -> void {
    UI.Windows.Open<ConfirmationPopup>(
        {.Title = std::to_string(count), .Answers = {{"Next", [self, count] { self(self, count + 1); }}}});
  };
  ask(ask, 1);
  Settle();
  Tap("ConfirmationPopup/First");
  Settle();
  EXPECT_EQ(UI.Windows.Find<ConfirmationPopup>()->GetData().Title, "2");
  EXPECT_EQ(UI.Windows.OpenedCount(), 1);
  Tap("ConfirmationPopup/First");
  EXPECT_THAT(TakeLog(), ElementsAre("+ConfirmationPopup", "-ConfirmationPopup", "+ConfirmationPopup",
                                     "-ConfirmationPopup", "+ConfirmationPopup"));
}

TEST_F(WindowsManagerTest, TheBackButtonPressesTheCloseButtonOnTop) {
  const auto goBack = [this] { return App.GetInterface().GoBack(); };
  EXPECT_FALSE(goBack());
  UI.Windows.Open<ErrorPopup>({.Title = "Error"});
  UI.Windows.Open<ConfirmationPopup>({.Title = "Question", .Dismissed = [this] { Log("dismissed"); }});
  EXPECT_TRUE(goBack()) << "It is still appearing";
  Settle();
  EXPECT_TRUE(goBack());
  EXPECT_TRUE(goBack()) << "It is closing";
  Settle();
  UI.Windows.Open<TextInfoPopup>({.Title = "No way out", .CanBeDismissed = false});
  Settle();
  EXPECT_TRUE(goBack());
  Settle();
  EXPECT_THAT(TakeLog(), ElementsAre("+ErrorPopup", "+ConfirmationPopup", "dismissed", "-ConfirmationPopup",
                                     "+TextInfoPopup"));
}

TEST_F(WindowsManagerTest, EscapeClosesOneWindowHoweverLongItIsHeld) {
  UI.Windows.Open<ErrorPopup>({.Title = "Error"});
  UI.Windows.Open<ConfirmationPopup>({.Title = "Question"});
  Settle();
  for (int i = 0; i < 300; ++i) {
    App.GetKeys().Press("escape");
    RunFrames(1);
  }
  EXPECT_THAT(TakeLog(), ElementsAre("+ErrorPopup", "+ConfirmationPopup", "-ConfirmationPopup"));
}

TEST_F(WindowsManagerTest, ALeftWorldTakesItsWindowsAlong) {
  const Common::GameConfig config;
  const Common::FillableConfigsProvider fromAfar;
  Common::ManagerFactory::Get<Common::ConfigManager>().Init(config, fromAfar);
  Engine::World world("ClientWorld", App.GetClock());
  UI.SetWorld(world);
  UI.Windows.Open<ErrorPopup>({});
  OpenForceUpdatePopup({});
  EXPECT_EQ(UI.Windows.OpenedCount(), 1) << "nothing else matters to a game that is out of date";
  const auto next = UI.Windows.Closed.Subscribe([this](WindowBase* closed) {
    if (!dynamic_cast<TextInfoPopup*>(closed)) UI.Windows.Open<TextInfoPopup>({});
  });
  UI.Reset();
  EXPECT_EQ(UI.Windows.OpenedCount(), 0) << "also of what opens when another closes";
}

}  // namespace
}  // namespace Varnholt::Client
