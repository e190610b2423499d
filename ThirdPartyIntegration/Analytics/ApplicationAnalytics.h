#pragma once

#include "ThirdPartyIntegration/Analytics/AnalyticsEvent.h"

// The program itself: how it starts, loads and runs.
namespace Varnholt::Common {

// For what needs no more than a name: "Ad_Rew_DoubleYield", "shop_free_reward_claim", "Daily_Deals_Refresh",
// "shop_ad_tokens", "raids_interface_open", "vibration_off".
struct EmptyParamContainer {
  std::string EventType;
  AnalyticsEvent GetEvent() const { return {EventType}; }
};

struct GameApplicationStartedParamContainer {
  // A name, a "/", and details that nobody is told.
  std::string OperatingSystem;
  bool Is64Bit = true;
  AnalyticsEvent GetEvent() const;
};
struct FirstBuildNumberParamContainer {
  std::string FirstBuildNumber;
  AnalyticsEvent GetEvent() const;
};
struct AppLaunchedByPushParamContainer {
  std::string PushId;
  AnalyticsEvent GetEvent() const;
};
struct ABTestGroupParamContainer {
  std::string TestName;
  std::string GroupName;
  int QuestId = 0;
  AnalyticsEvent GetEvent() const;
};

// The start, the steps and the end of a loading.
struct LoadingEventParamContainer {
  std::string EventType;
  std::string LoadingType;
  int DurationInMs = 0;
  bool FirstStart = false;
  AnalyticsEvent GetEvent() const;
};
// The player has left while the game was loading.
struct LoadingScreenExitParamContainer {
  std::string LoadingType;
  // In seconds.
  int LoadingDuration = 0;
  AnalyticsEvent GetEvent() const;
};
struct MapIdParamContainer {
  std::string EventType;
  std::string MapId;
  AnalyticsEvent GetEvent() const;
};
struct TrackFPSParamContainer {
  std::string FPSTrackEvent;
  int Average = 0;
  int OnePercent = 0;
  int ZeroOnePercent = 0;
  AnalyticsEvent GetEvent() const;
};

}  // namespace Varnholt::Common
