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
  bool State = true, HasAnswer = true;
  Engine::Signal<bool> Changed{"Connection"};
  int Requests = 0;

  bool IsConnected() const override { return State; }
  bool HasChecked() const override { return HasAnswer; }
  Engine::Subscription Subscribe(std::function<void(bool)> callback) override {
    return Changed.Subscribe(std::move(callback));
  }
  void RequestCommonCheck() override { ++Requests; }
  void Set(bool isConnected) {
    State = isConnected;
    Changed.Publish(isConnected);
  }
};

struct Popup final : INoInternetPopup {
  std::function<void()> TryAgain;
  int Closings = 0;

  void Open(std::function<void()> onTryAgain) override { TryAgain = std::move(onTryAgain); }
  void Close() override {
    TryAgain = {};
    ++Closings;
  }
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
  Watch.Set(false);
  EXPECT_FALSE(RestsAfter(10));
  Watch.Set(true);
  EXPECT_FALSE(RestsAfter(1));
  EXPECT_EQ(Window.Closings, 0) << "another warning may be open";
  Watch.Set(false);
  EXPECT_FALSE(RestsAfter(10));
  EXPECT_TRUE(RestsAfter(0.1));
}

TEST_F(GamesWithInternet, DoNotMissItBeforeTheFirstCheckIsOver) {
  Config.InternetTimeoutTimeInSeconds = 0;
  Watch.State = Watch.HasAnswer = false;
  Manager.StartWatching();
  EXPECT_FALSE(RestsAfter(1));
  Watch.HasAnswer = true;
  EXPECT_TRUE(RestsAfter(0.1));
}

TEST_F(GamesWithInternet, GoOnOnceThePlayerHasTriedAgain) {
  for (int i = 0; i < 2; ++i) {
    Watch.Set(false);
    EXPECT_TRUE(RestsAfter(11));
    Watch.Set(true);
    EXPECT_TRUE(RestsAfter(60)) << "the player is asked first";
    Watch.Set(false);
    Window.Confirm();
    EXPECT_EQ(std::exchange(Watch.Requests, 0), 1);
    EXPECT_TRUE(RestsAfter(0)) << "there still is none";
    // The check that he has asked for ends well.
    Watch.Set(true);
    EXPECT_FALSE(RestsAfter(0));
  }
}

TEST_F(GamesWithInternet, NoticeWhatHappenedBetweenTwoMaps) {
  Watch.Set(false);
  Manager.Reset();
  Watch.Set(true);
  Manager.StartWatching();
  EXPECT_FALSE(RestsAfter(60));
}

TEST_F(GamesWithInternet, RestOnTheNextMapToo) {
  Watch.Set(false);
  EXPECT_TRUE(RestsAfter(11));
  for (const bool isConnected : {false, true}) {
    Manager.Reset();
    Window.Close();
    Watch.Set(isConnected);
    Manager.StartWatching();
    EXPECT_EQ(RestsAfter(0), !isConnected);
  }
}

TEST_F(GamesWithInternet, MayNotNeedIt) {
  Config.PlayWithoutInternet = true;
  Manager.StartWatching();
  Watch.Set(false);
  EXPECT_FALSE(RestsAfter(60));
}

}  // namespace
}  // namespace Varnholt::Client
