/*
 * Keeps the game's time in step with the frames and shifts moments between UTC and local time by
 * one stored offset.
 */
#include "Engine/Core/Clock.h"

#include <algorithm>

namespace Engine {
namespace {

bool IsReal(DateTime time) {
  return time.IsSet() && time != DateTime::Min && time != DateTime::Max;
}

}  // namespace

DateTime Clock::ToLocal(DateTime utc) const {
  return IsReal(utc) ? utc + _zoneOffset : utc;
}
DateTime Clock::ToUtc(DateTime local) const {
  return IsReal(local) ? local - _zoneOffset : local;
}

void Clock::BeginFrame(double elapsed) {
  Pass(elapsed);
  _realFrameTime = elapsed;
  // A pause of 3 s moves game time by 0.2 s, while _realFrameTime keeps the full 3.
  _frameTime = std::clamp(elapsed, 0.0, LongestFrame);
  _gameTime += _frameTime;
  ++_frameCount;
}

void Clock::Pass(double elapsed) {
  _utc = _utc.AddSeconds(elapsed);
  _sinceStart += elapsed;
}

}  // namespace Engine
