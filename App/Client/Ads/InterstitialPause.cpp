/*
 * Makes up for a rest by moving the timer's start forward by its length. The enabled C_Pause marks
 * a rest in progress, which is why a repeated start keeps the first moment and a repeated finish
 * does nothing.
 */
#include "App/Client/Ads/InterstitialPause.h"

#include "App/Common/Components/Ads.h"
#include "App/Common/Components/Identity.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

using namespace Common;

void InterstitialPauseStart(Engine::World& world, Engine::Entity interstitials) {
  if (world.IsEnabled<C_Pause>(interstitials)) return;
  world.At<C_Pause>(interstitials).StartTime = world.GetClock().UtcNow();
  world.Enable<C_Pause>(interstitials);
}

void InterstitialPauseFinish(Engine::World& world, Engine::Entity interstitials) {
  if (!world.IsEnabled<C_Pause>(interstitials)) return;
  world.Enable<C_Pause>(interstitials, false);
  if (!world.IsEnabled<C_InterstitialsTimer>(interstitials)) return;
  if (world.IsEnabled<C_InterstitialPlayTag>(interstitials)) {
    // The game has rested for the ad itself, which is no pause of the player.
    world.Enable<C_InterstitialPlayTag>(interstitials, false);
    return;
  }
  const Engine::DateTime now = world.GetClock().UtcNow();
  const Engine::TimeSpan rest = now - world.At<C_Pause>(interstitials).StartTime;
  Engine::DateTime& start = world.At<C_InterstitialsTimer>(interstitials).StartTime;
  // Started at 100, with a rest from 130 to 190, the timer gets 160: 30 seconds remain counted.
  // The minimum keeps a timer that was started during the rest out of the future.
  start = std::min(start + rest, now);
}

}  // namespace Varnholt::Client
