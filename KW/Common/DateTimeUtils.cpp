#include "KW/Common/DateTimeUtils.h"

#include <fmt/format.h>

#include <cmath>

namespace KW {

std::optional<int64_t> TicksToSeconds(const std::optional<Engine::DateTime>& time) {
  return time ? std::optional(SerializeToSeconds(*time)) : std::nullopt;
}

std::optional<Engine::DateTime> GetDateTimeFromSeconds(const std::optional<int64_t>& seconds) {
  return seconds ? std::optional(GetDateTimeFromSeconds(*seconds)) : std::nullopt;
}

std::string ToPrettyTime(Engine::TimeSpan time) {
  const int64_t seconds = TicksToSeconds(time.Ticks);
  const int64_t minutes = seconds / 60, hours = minutes / 60;
  return hours > 0 ? fmt::format("{:02}:{:02}", hours % 24, minutes % 60)
                   : fmt::format("{:02}:{:02}", minutes, seconds % 60);
}

std::string Realtime(const Engine::Clock& clock) {
  return fmt::format("{}", std::trunc(clock.SecondsSinceStart() * 1000) / 1000);
}

std::string RealtimeNFrame(const Engine::Clock& clock) {
  return fmt::format("{}:{}", Realtime(clock), clock.FrameCount());
}

}  // namespace KW
