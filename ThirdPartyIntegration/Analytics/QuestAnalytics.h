#pragma once

#include "ThirdPartyIntegration/Analytics/AnalyticsEvent.h"

// Quests by their number for analytics, and the steps of the player's way. Some steps are told only at
// certain levels, planets and time rifts.
namespace Varnholt::Common {

struct StartQuestEventParamContainer {
  int QuestIdx = 0;
  std::string QuestName;
  AnalyticsEvent GetEvent() const;
};
struct CompleteQuestEventParamContainer {
  int QuestIdx = 0;
  std::string QuestName;
  int QuestTime = 0;
  int SessionId = 0;
  int InGameTime = 0;
  int DeathsCount = 0;
  int AverageFps = 0;
  int TotalRewardedAds = 0;
  int TotalInterstitialAds = 0;
  AnalyticsEvent GetEvent() const;
};
struct CompleteSpecifiedQuestEventParamContainer {
  int QuestIdx = 0;
  AnalyticsEvent GetEvent() const;
};
struct CollectQuestRewardEventParamContainer {
  int QuestIdx = 0;
  AnalyticsEvent GetEvent() const;
};
struct QuestPanelTapParamContainer {
  int QuestGlobalId = 0;
  AnalyticsEvent GetEvent() const;
};

struct HeroLevelParamContainer {
  int HeroLevel = 0;
  int RiftAmount = 0;
  AnalyticsEvent GetEvent() const;
};
struct FirstTimeOnPlanetParamContainer {
  int PlanetIndex = 0;
  int RiftAmount = 0;
  int QuestId = 0;
  AnalyticsEvent GetEvent() const;
};
struct TimeRiftParamContainer {
  int RiftAmount = 0;
  int QuestId = 0;
  AnalyticsEvent GetEvent() const;
};
struct TimeRiftResetParamContainer {
  int ResetAmount = 0;
  AnalyticsEvent GetEvent() const;
};

}  // namespace Varnholt::Common
