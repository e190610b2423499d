#pragma once

#include "Engine/Core/DateTime.h"

namespace Engine {

// The only source of time. It stands still within a frame; the host moves it between frames, and a test moves
// it as it likes.
class Clock {
 public:
  // The longest step that worlds, routines and motion see, whatever the frame really took.
  static constexpr double LongestFrame = 0.2;

  DateTime UtcNow() const { return _utc; }
  // Unset and extreme dates stay what they are in both conversions.
  DateTime Now() const { return ToLocal(_utc); }
  DateTime ToLocal(DateTime utc) const;
  DateTime ToUtc(DateTime local) const;
  // Whether the player's own day has changed since.
  bool IsBeforeToday(DateTime utc) const { return ToLocal(utc).Date() < Now().Date(); }

  // Seconds since the start, pauses included.
  double SecondsSinceStart() const { return _sinceStart; }
  // Seconds that this frame moves the game on.
  double FrameTime() const { return _frameTime; }
  // Seconds that it really took to come here from the last frame.
  double RealFrameTime() const { return _realFrameTime; }
  // All frame times together: what waits and movements are measured by.
  double GameTime() const { return _gameTime; }
  int64_t FrameCount() const { return _frameCount; }

  // Begins a frame that comes `elapsed` seconds after the last one.
  void BeginFrame(double elapsed);
  // Time that goes by without a frame.
  void Pass(double elapsed);
  // The device's own clock, which may also jump back.
  void SetUtc(DateTime utc) { _utc = utc; }
  void SetZoneOffset(TimeSpan offset) { _zoneOffset = offset; }

 private:
  DateTime _utc = DateTime::FromDate(2025, 1, 1, 12);
  TimeSpan _zoneOffset;
  double _sinceStart = 0;
  double _frameTime = 0;
  double _realFrameTime = 0;
  double _gameTime = 0;
  int64_t _frameCount = 0;
};

}  // namespace Engine
