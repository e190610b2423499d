#pragma once

#include <memory>

#include "Engine/Core/DateTime.h"
#include "Engine/Ecs/ComponentKind.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

struct AdsConfig;
struct InterstitialsConfig;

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

// On once the player may see banners; tells whether one is there.
struct C_BannerAdData {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  bool IsShowed = false;
};

// Ads that come by themselves.
struct C_InterstitialsTag {};
struct C_InterstitialConfig {
  std::shared_ptr<const InterstitialsConfig> Config;
};
// On while interstitials come by themselves; tells since when the next one is awaited.
struct C_InterstitialsTimer {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  Engine::DateTime StartTime;
};
// On while an interstitial is shown.
struct C_InterstitialPlayTag {
  static constexpr auto Kind = Engine::Enableable;
};
struct C_InterstitialShownTimes {
  static const Engine::Record& Description();
  int ShowTimes = 0;
};
// Play time that counts for the next interstitial.
struct C_InterstitialTimeData {
  static const Engine::Record& Description();
  int DayPlayTimeInMinutes = 0;
  Engine::DateTime CurrentDate;
};

}  // namespace Varnholt::Common
