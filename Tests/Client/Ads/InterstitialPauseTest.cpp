#include "App/Client/Ads/InterstitialPause.h"

#include <gtest/gtest.h>

#include "App/Common/Components/Ads.h"
#include "App/Common/Components/Identity.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

struct InterstitialPauses : testing::Test {
  InterstitialPauses() {
    World.Add<C_Pause>(Interstitials);
    World.Add<C_InterstitialPlayTag>(Interstitials);
    World.Add<C_InterstitialsTimer>(Interstitials, {Clock.UtcNow()});
    World.Enable<C_Pause>(Interstitials, false);
    World.Enable<C_InterstitialPlayTag>(Interstitials, false);
  }

  // How far the timer has moved after two minutes of play and ten of rest.
  double MinutesGained() {
    const Engine::DateTime start = Clock.UtcNow();
    Clock.Pass(120);
    InterstitialPauseStart(World, Interstitials);
    Clock.Pass(300);
    InterstitialPauseStart(World, Interstitials);
    Clock.Pass(300);
    InterstitialPauseFinish(World, Interstitials);
    InterstitialPauseFinish(World, Interstitials);
    return (World.At<C_InterstitialsTimer>(Interstitials).StartTime - start).Minutes();
  }

  Engine::Clock Clock;
  Engine::World World{"Test", Clock};
  Engine::Entity Interstitials = World.Create("Interstitials");
};

TEST_F(InterstitialPauses, DoNotBringTheNextOneNearer) {
  EXPECT_EQ(MinutesGained(), 10);
}

TEST_F(InterstitialPauses, NeverMoveTheTimerBeyondNow) {
  World.At<C_InterstitialsTimer>(Interstitials).StartTime = Clock.UtcNow().AddSeconds(180);
  EXPECT_EQ(MinutesGained(), 12);
}

TEST_F(InterstitialPauses, EndAnInterstitialWithoutMovingTheTimer) {
  World.Enable<C_InterstitialPlayTag>(Interstitials);
  EXPECT_EQ(MinutesGained(), 0);
  EXPECT_FALSE(World.IsEnabled<C_InterstitialPlayTag>(Interstitials));
}

}  // namespace
}  // namespace Varnholt::Client
