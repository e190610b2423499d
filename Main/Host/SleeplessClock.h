#pragma once

#include <chrono>
#include <ctime>

namespace Varnholt {

// Nobody can set it, as the steady clock, but it goes on while the device sleeps. So time that went by is
// told from a time of day that was changed.
struct SleeplessClock {
  using duration = std::chrono::nanoseconds;
  using rep = duration::rep;
  using period = duration::period;
  using time_point = std::chrono::time_point<SleeplessClock>;
  static constexpr bool is_steady = true;

  static time_point now() {
#ifdef CLOCK_BOOTTIME
    timespec time{};
    if (clock_gettime(CLOCK_BOOTTIME, &time) == 0)
      return time_point(std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec));
#endif
    // Browsers and others lack such a clock.
    return time_point(std::chrono::steady_clock::now().time_since_epoch());
  }
};

}  // namespace Varnholt
