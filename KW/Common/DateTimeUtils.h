#pragma once

#include <optional>
#include <string>

#include "Engine/Core/Clock.h"

namespace KW {

// Whole seconds since the start of year 1, for storing.
inline int64_t TicksToSeconds(int64_t ticks) {
  return ticks / Engine::TimeSpan::TicksPerSecond;
}
inline int64_t SerializeToSeconds(Engine::DateTime time) {
  return TicksToSeconds(time.Ticks);
}
inline Engine::DateTime GetDateTimeFromSeconds(int64_t seconds) {
  return {seconds * Engine::TimeSpan::TicksPerSecond};
}
// None stays none.
std::optional<int64_t> TicksToSeconds(const std::optional<Engine::DateTime>& time);
std::optional<Engine::DateTime> GetDateTimeFromSeconds(const std::optional<int64_t>& seconds);

// "05:09" for 5 minutes and 9 seconds; from an hour on "01:30" for hours and minutes. Days are left out.
std::string ToPrettyTime(Engine::TimeSpan time);

// For lines in a log: the seconds since the start, "12.345", and with the frame's number "12.345:678".
std::string Realtime(const Engine::Clock& clock);
std::string RealtimeNFrame(const Engine::Clock& clock);

}  // namespace KW
