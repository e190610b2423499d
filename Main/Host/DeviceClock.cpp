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
  localtime_r(&now, &local);
  return Engine::TimeSpan::FromSeconds(static_cast<double>(local.tm_gmtoff));
}

}  // namespace

DeviceClock::DeviceClock(Engine::Clock& clock) : _clock(clock), _last(DeviceTime()) {
  _clock.SetUtc(_last);
  _clock.SetZoneOffset(DeviceZone());
}

void DeviceClock::Follow(double elapsed) {
  const Engine::DateTime now = DeviceTime();
  const double jump = (now - _last).Seconds() - elapsed;
  _last = now;
  if (std::abs(jump) < 1) return;
  _clock.SetUtc(_clock.UtcNow().AddSeconds(jump));
  _clock.SetZoneOffset(DeviceZone());
}

}  // namespace Varnholt
