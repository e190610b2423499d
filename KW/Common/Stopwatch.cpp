#include "KW/Common/Stopwatch.h"

#include <fmt/format.h>

#include <chrono>

namespace KW {

Stopwatch::Stopwatch(std::function<double()> now) : _now(std::move(now)) {
  Start();
}

Stopwatch& Stopwatch::Instance() {
  static Stopwatch instance;
  return instance;
}

double Stopwatch::DeviceSeconds() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

void Stopwatch::Start() {
  if (!_resumedAt) _resumedAt = _now();
}

void Stopwatch::Stop() {
  _elapsed = ElapsedSeconds();
  _resumedAt.reset();
}

void Stopwatch::Reset() {
  _resumedAt.reset();
  _elapsed = 0;
  _lastStep.reset();
}

void Stopwatch::Restart() {
  Reset();
  Start();
}

std::string Stopwatch::ToString() {
  const double elapsed = ElapsedSeconds();
  const double step = elapsed - _lastStep.value_or(elapsed);
  _lastStep = elapsed;
  return fmt::format("[Stopwatch elapsed:{:.3f} lastStep:{:.3f}", elapsed, step);
}

}  // namespace KW
