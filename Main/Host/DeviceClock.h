#pragma once

#include "Engine/Core/Clock.h"

namespace Varnholt {

// Converts by the zone that the device will have then: it may change with the season.
Engine::DateTime ToDeviceUtc(Engine::DateTime local);

// Sets the game's clock to the device's time of day and keeps it there: the player may change the time or the
// zone while the game runs. Whatever the game's clock is moved by on purpose stays.
class DeviceClock {
 public:
  explicit DeviceClock(Engine::Clock& clock);

  // `elapsed` is the time that really went by, and that the clock will be moved by.
  void Follow(double elapsed);

 private:
  Engine::Clock& _clock;
  // The device's time of day, as long as nobody has changed it.
  Engine::DateTime _expected;
  double _sinceZone = 0;
};

}  // namespace Varnholt
