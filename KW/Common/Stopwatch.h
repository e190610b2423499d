#pragma once

#include <functional>
#include <optional>
#include <string>

#include "Engine/Core/DateTime.h"

namespace KW {

// Measures how long something takes. Rules and views count by the game's clock instead, which stands still
// within a frame.
class Stopwatch {
 public:
  // Runs from the beginning. `now` gives the seconds of another clock than the device's.
  explicit Stopwatch(std::function<double()> now = DeviceSeconds);
  // One stopwatch for all, which runs since someone first asked for it.
  static Stopwatch& Instance();

  // Goes on from where it was stopped.
  void Start();
  void Stop();
  // Stops it at zero.
  void Reset();
  void Restart();

  bool IsRunning() const { return _resumedAt.has_value(); }
  Engine::TimeSpan Elapsed() const { return Engine::TimeSpan::FromSeconds(ElapsedSeconds()); }
  int64_t ElapsedMilliseconds() const { return static_cast<int64_t>(ElapsedSeconds() * 1000); }
  // Also tells how long it is since the last text.
  std::string ToString();

 private:
  static double DeviceSeconds();
  double ElapsedSeconds() const { return _elapsed + (_resumedAt ? _now() - *_resumedAt : 0); }

  std::function<double()> _now;
  std::optional<double> _resumedAt;
  double _elapsed = 0;
  std::optional<double> _lastStep;
};

}  // namespace KW
