#include "Main/Host/DeviceClock.h"

#include <chrono>
#include <cmath>
#include <ctime>

namespace Varnholt {
namespace {

Engine::DateTime DeviceTime() {
  const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
  return Engine::DateTime::FromUnixSeconds(std::chrono::duration<double>(sinceEpoch).count());
}

Engine::TimeSpan DeviceZone() {
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  // Without this, localtime_r may go on with the zone that it found first.
  tzset();
  localtime_r(&now, &local);
  return Engine::TimeSpan::FromSeconds(static_cast<double>(local.tm_gmtoff));
}

}  // namespace

Engine::DateTime ToDeviceUtc(Engine::DateTime local) {
  const Engine::CalendarDate date = local.Calendar();
  const int second = static_cast<int>(local.TimeOfDay().Seconds());
  std::tm time{.tm_sec = second % 60,
               .tm_min = second / 60 % 60,
               .tm_hour = second / 3600,
               .tm_mday = date.Day,
               .tm_mon = date.Month - 1,
               .tm_year = date.Year - 1900,
               .tm_isdst = -1};
  return Engine::DateTime::FromUnixSeconds(static_cast<double>(std::mktime(&time)));
}

DeviceClock::DeviceClock(Engine::Clock& clock) : _clock(clock), _expected(DeviceTime()) {
  _clock.SetUtc(_expected);
  _clock.SetZoneOffset(DeviceZone());
}

void DeviceClock::Follow(double elapsed) {
  // In seconds. Browsers take their time to tell the zone.
  constexpr double Pause = 1;
  _sinceZone += elapsed;
  if (_sinceZone >= Pause) {
    _sinceZone = 0;
    _clock.SetZoneOffset(DeviceZone());
  }
  _expected = _expected.AddSeconds(elapsed);
  const Engine::TimeSpan jump = DeviceTime() - _expected;
  if (std::abs(jump.Seconds()) < 1) return;
  _expected = _expected + jump;
  _clock.SetUtc(_clock.UtcNow() + jump);
}

}  // namespace Varnholt
