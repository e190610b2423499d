/*
 * Measures each pause by the clock, from the first status with GamePause set to the first without
 * it.
 */
#include "App/Common/Services/GamePauses.h"

#include "Engine/Core/Clock.h"

namespace Varnholt::Common {

void GamePauses::Watch(PauseStatusManager* manager, const Engine::Clock& clock, Ended ended) {
  if (!manager) return;
  _subscription = manager->Subscribe([this, &clock, ended = std::move(ended)](const PauseStatus& status) {
    if (status.GamePause == IsPaused()) return;
    const double now = clock.SecondsSinceStart();
    if (status.GamePause) {
      _start = now;
    } else {
      // The start is cleared before `ended` runs, which therefore already sees IsPaused() as
      // false.
      ended(Engine::TimeSpan::FromSeconds(now - *std::exchange(_start, std::nullopt)));
    }
  });
}

}  // namespace Varnholt::Common
