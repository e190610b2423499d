#pragma once

#include "Engine/Core/DateTime.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

struct AdsConfig;

struct C_AdsTag {};
struct C_AdsConfig {
  const Common::AdsConfig* AdsConfig = nullptr;
};
struct C_AdsCurrentLimit {
  static const Engine::Record& Description();
  int Limit = 0;
};
struct C_AdsLimitRestoreTimerStart {
  static const Engine::Record& Description();
  Engine::DateTime UTCDateTime;
};
// Play time that counts for the next interstitial.
struct C_InterstitialTimeData {
  static const Engine::Record& Description();
  Engine::DateTime LastSyncTime;
  int DayPlayTimeInMinutes = 0;
  Engine::DateTime CurrentDate;
};

}  // namespace Varnholt::Common
