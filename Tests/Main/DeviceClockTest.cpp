#include "Main/Host/DeviceClock.h"

#include <gtest/gtest.h>

#include <chrono>
#include <cstdlib>

#include "Engine/Core/Clock.h"

namespace Varnholt {
namespace {

TEST(DeviceClockTest, FollowsTheZoneOfATraveller) {
  setenv("TZ", "UTC0", true);
  Engine::Clock clock;
  DeviceClock device(clock);
  EXPECT_EQ(clock.Now(), clock.UtcNow());

  setenv("TZ", "EET-2", true);
  device.Follow(1);
  EXPECT_EQ((clock.Now() - clock.UtcNow()).Hours(), 2);
  unsetenv("TZ");
}

TEST(DeviceClockTest, KnowsTheZoneOfALaterDay) {
  setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", true);
  for (const auto& [month, hours] : {std::pair{1, 1}, {7, 2}}) {
    const Engine::DateTime local = Engine::DateTime::FromDate(2026, month, 15, 9, 30, 5);
    EXPECT_EQ((local - ToDeviceUtc(local)).Hours(), hours);
  }
  unsetenv("TZ");
}

// Each correction is too small to tell it from the unevenness of frames.
TEST(DeviceClockTest, SmallCorrectionsOfTheDeviceAddUp) {
  Engine::Clock clock;
  DeviceClock device(clock);
  for (int i = 0; i < 20; ++i) {
    device.Follow(0.5);
    clock.Pass(0.5);
  }
  const std::chrono::duration<double> now = std::chrono::system_clock::now().time_since_epoch();
  EXPECT_NEAR(clock.UtcNow().UnixSeconds(), now.count(), 1.5);
}

}  // namespace
}  // namespace Varnholt
