/*
 * Turns the real time of focused frames into rates and keeps the latest 1024 of them in a ring.
 * The averages are computed from that ring on request. The same frame times add up to the clock by
 * which timers come due.
 */
#include "App/Client/Statistics/FPSTracker.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "Engine/App/Application.h"

namespace Varnholt::Client {

void FPSTracker::StopTrack() {
  _isTracking = false;
  _samples.clear();
}

void FPSTracker::OnFrame() {
  const double seconds = Engine::Application::Current().GetClock().RealFrameTime();
  if (!Engine::Application::Current().IsFocused() || seconds <= 0) return;
  if (_isTracking) AddSample(static_cast<int>(std::lround(1 / seconds)));

  _spentTime += seconds;
  const auto firstDue = std::partition(_timers.begin(), _timers.end(),
                                       [this](const Timer& timer) { return timer.Due > _spentTime; });
  // The due timers leave _timers before their callbacks run, so a callback can add a timer without
  // disturbing this loop.
  const std::vector<Timer> due(firstDue, _timers.end());
  _timers.erase(firstDue, _timers.end());
  for (const Timer& timer : due) timer.Callback();
}

void FPSTracker::AddSample(int framesPerSecond) {
  // With 1024 samples, _last goes from 1023 back to 0, where the oldest sample stands.
  _last = _samples.empty() ? 0 : (_last + 1) % Capacity;
  if (_samples.size() < Capacity) _samples.push_back(0);
  _samples[_last] = framesPerSecond;
}

int FPSTracker::AverageFPS() const {
  if (_samples.empty()) return 0;
  return std::accumulate(_samples.begin(), _samples.end(), 0) / static_cast<int>(_samples.size());
}

int FPSTracker::AverageOfSlowest(size_t count) const {
  // Sorted in a copy, since _samples must keep its order in time for AddSample.
  std::vector<int> samples = _samples;
  const auto end = samples.begin() + static_cast<ptrdiff_t>(std::min(count, samples.size()));
  std::partial_sort(samples.begin(), end, samples.end());
  return std::accumulate(samples.begin(), end, 0) / static_cast<int>(count);
}

}  // namespace Varnholt::Client
