#pragma once

#include <functional>
#include <optional>

#include "App/Common/Services/PauseStatusManager.h"
#include "Engine/Core/DateTime.h"

namespace Engine {
class Clock;
}

namespace Varnholt::Common {

// Notes when the game rests, for rules that wait by the clock: after each pause, `Ended` is told how long it
// was, and moves all waits by that time.
class GamePauses {
 public:
  using Ended = std::function<void(Engine::TimeSpan length)>;

  // Without a manager the game never rests. The clock must outlive this.
  void Watch(PauseStatusManager* manager, const Engine::Clock& clock, Ended ended);
  bool IsPaused() const { return _start.has_value(); }

 private:
  // Seconds since the start of the game: the time of day may be changed meanwhile.
  std::optional<double> _start;
  Engine::Subscription _subscription;
};

}  // namespace Varnholt::Common
