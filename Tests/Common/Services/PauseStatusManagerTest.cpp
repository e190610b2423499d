#include "App/Common/Services/PauseStatusManager.h"

#include <gmock/gmock.h>

#include "Engine/App/Application.h"

namespace Varnholt::Common {
namespace {

TEST(PauseStatuses, TellEveryReasonAtOnceAndWheneverItIsGiven) {
  Engine::Application application;
  PauseStatusManager pause;
  pause.Init(application);
  pause.PauseGame();
  std::vector<PauseStatus> heard;
  const Engine::Subscription subscription =
      pause.Subscribe([&](const PauseStatus& status) { heard.push_back(status); });
  pause.OnAdsStart();
  pause.OnAdsStart();
  pause.OnAdsFinish();
  std::string log;
  const Engine::Subscription listening =
      Engine::Log::Listen([&](const Engine::LogEntry& entry) { log += entry.Text + "\n"; });
  // Going to the background takes both, and is one reason.
  application.SetFocused(false);
  application.SetPaused(true);
  application.SetPaused(false);
  application.SetFocused(true);
  const PauseStatus game{.GamePause = true}, ads{.AdsPause = true, .GamePause = true},
      focus{.FocusPause = true, .GamePause = true};
  EXPECT_THAT(heard, testing::ElementsAre(game, ads, ads, game, focus, game));
  EXPECT_EQ(log,
            "[ECSGameManager] message: Focus/pause status changed - True\n"
            "[ECSGameManager] message: Focus/pause status changed - False\n");

  pause.Reset();
  pause.OnAdsStart();
  EXPECT_EQ(heard.size(), 6u);
  EXPECT_EQ(pause.GetPauseStatus(), ads);
}

}  // namespace
}  // namespace Varnholt::Common
