#pragma once

#include <functional>
#include <vector>

#include "Engine/Scene/Component.h"

namespace Varnholt::Client {

// Measures how many frames a second the player sees, over the latest thousand or so. What happens while the
// game is not in front counts for nothing.
class FPSTracker final : public Engine::Component {
 public:
  // The measuring begins by itself. While it is stopped, all figures are 0.
  void StartTrack() { _isTracking = true; }
  void StopTrack();
  void RestartTrack() { StopTrack(), StartTrack(); }

  int CurrentFPS() const { return _samples.empty() ? 0 : _samples[_last]; }
  int AverageFPS() const;
  // The average of the slowest hundredth and thousandth of the frames.
  int OnePercentFPS() const { return AverageOfSlowest(Capacity / 100); }
  int Zero1PercentFps() const { return AverageOfSlowest(Capacity / 1000); }

  // Calls back once the tracker has measured for so long.
  void AddTimer(double seconds, std::function<void()> callback) {
    _timers.push_back({seconds, std::move(callback)});
  }

 private:
  static constexpr size_t Capacity = 1024;

  struct Timer {
    double Due = 0;
    std::function<void()> Callback;
  };

  void OnFrame() override;
  void AddSample(int framesPerSecond);
  int AverageOfSlowest(size_t count) const;

  bool _isTracking = true;
  // Once the list is full, new samples replace the oldest ones.
  std::vector<int> _samples;
  size_t _last = 0;
  double _spentTime = 0;
  std::vector<Timer> _timers;
};

}  // namespace Varnholt::Client
