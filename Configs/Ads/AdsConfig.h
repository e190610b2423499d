#pragma once

#include <map>
#include <string>
#include <vector>

#include "Configs/Ads/InterstitialDynamicPartConfig.h"
#include "Engine/Core/DateTime.h"

namespace Varnholt::Common {

// How many ads may be watched in which time. With a limit of 0 none are offered, except on raids and in the
// shop, which name each of theirs.
struct AdsConfig {
  static const Engine::Record& Description();

  int AdsLimit = 0;
  float AdsLimitUpdatePeriodInMinutes = 720;
};

// Banners are shown to those who own this token.
struct AdBannerConfig {
  static const Engine::Record& Description();

  std::string Token;
};

// Ads that come by themselves.
struct InterstitialsConfig {
  static const Engine::Record& Description();

  bool CanBeShown = true;
  // These ads come only to players who own this token.
  std::string Token;
  // They come this much later while the hero is busy, and after an ad that failed.
  float AdditionalDelayByConditionsInSeconds = 0;
  float AdditionalDelayOnError = 10;
  // The last seconds are counted down with this text.
  float ShowTimerInSeconds = 5;
  std::string ShowTimerTemplate;
  // The token that the player gets with his first ad of this kind.
  std::string FirstInterstitialTokenString = "first_interstitial";

  // In sessions before this one, the first entry of the list holds all the time.
  int SessionNumber = 0;
  std::vector<InterstitialDynamicPartConfig> InterstitialDynamicPartConfigsList;
  // Other lists for players whom a campaign brought.
  std::map<std::string, std::vector<InterstitialDynamicPartConfig>>
      InterstitialDynamicPartConfigsByCampaignName;
  // Some of these values came from afar.
  bool WasChanged = false;

  // The time between two of these ads, and after an ad that the player chose to watch.
  Engine::TimeSpan ShowPeriodTimeSpan(int playedMinutesToday, int sessionNumber) const;
};

}  // namespace Varnholt::Common
