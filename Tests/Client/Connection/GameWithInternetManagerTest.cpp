#include "App/Client/Connection/GameWithInternetManager.h"

#include <gtest/gtest.h>

#include "App/Common/Services/PauseStatusManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Core/Signal.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

struct Connection final : IConnectionWatch {
  Engine::Property<bool> State{true};
  int Requests = 0;

  bool IsConnected() const override { return State.Get(); }
  Engine::Subscription Subscribe(std::function<void(bool)> callback) override {
    return State.SubscribeToChanges(std::move(callback));
  }
  void RequestCommonCheck() override { ++Requests; }
};

struct Popup final : INoInternetPopup {
  std::function<void()> TryAgain;

  void Open(std::function<void()> onTryAgain) override { TryAgain = std::move(onTryAgain); }
  void Close() override { TryAgain = {}; }
  // Does what the popup's button does.
  void Confirm() { std::exchange(TryAgain, {})(); }
};

struct GamesWithInternet : testing::Test {
  GamesWithInternet() {
    Manager.Init({Config, Clock, Pause, Watch, Window});
    Manager.StartWatching();
  }

  // Whether the game rests behind the popup; both always go together.
  bool RestsAfter(double seconds) {
    Clock.Pass(seconds);
    Manager.Update();
    EXPECT_EQ(Pause.GetPauseStatus().GamePause, Window.TryAgain != nullptr);
    return Pause.GetPauseStatus().GamePause;
  }

  InternetConfig Config{.InternetTimeoutTimeInSeconds = 10};
  Engine::Clock Clock;
  PauseStatusManager Pause;
  Connection Watch;
  Popup Window;
  GameWithInternetManager Manager;
};

TEST_F(GamesWithInternet, RestWhenItIsMissingForTooLong) {
  Watch.State.Set(false);
  EXPECT_FALSE(RestsAfter(10));
  Watch.State.Set(true);
  EXPECT_FALSE(RestsAfter(1));
  Watch.State.Set(false);
  EXPECT_FALSE(RestsAfter(10));
  EXPECT_TRUE(RestsAfter(0.1));
}

TEST_F(GamesWithInternet, GoOnOnceThePlayerHasTriedAgain) {
  for (int i = 0; i < 2; ++i) {
    Watch.State.Set(false);
    EXPECT_TRUE(RestsAfter(11));
    Watch.State.Set(true);
    EXPECT_TRUE(RestsAfter(60)) << "the player is asked first";
    Watch.State.Set(false);
    Window.Confirm();
    EXPECT_EQ(std::exchange(Watch.Requests, 0), 1);
    EXPECT_TRUE(RestsAfter(0)) << "there still is none";
    // The check that he has asked for ends well.
    Watch.State.Set(true);
    EXPECT_FALSE(RestsAfter(0));
  }
}

TEST_F(GamesWithInternet, NoticeWhatHappenedBetweenTwoMaps) {
  Watch.State.Set(false);
  Manager.Reset();
  Watch.State.Set(true);
  Manager.StartWatching();
  EXPECT_FALSE(RestsAfter(60));
}

TEST_F(GamesWithInternet, RestOnTheNextMapToo) {
  Watch.State.Set(false);
  EXPECT_TRUE(RestsAfter(11));
  for (const bool isConnected : {false, true}) {
    Manager.Reset();
    Window.Close();
    Watch.State.Set(isConnected);
    Manager.StartWatching();
    EXPECT_EQ(RestsAfter(0), !isConnected);
  }
}

TEST_F(GamesWithInternet, MayNotNeedIt) {
  Config.PlayWithoutInternet = true;
  Manager.StartWatching();
  Watch.State.Set(false);
  EXPECT_FALSE(RestsAfter(60));
}

}  // namespace
}  // namespace Varnholt::Client
