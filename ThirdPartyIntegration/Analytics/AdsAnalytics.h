#pragma once

#include "Configs/Items/ItemAmountSerializable.h"
#include "Configs/Tools/ToolType.h"
#include "Engine/Services/AdMediation.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsEvent.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

enum class AdsCountType { Rewarded = 1, Interstitial = 2, Total = 3 };

// Only the counts that are milestones are told.
struct AdsCountParamContainer {
  AdsCountType CountType = AdsCountType::Total;
  int Count = 0;
  int QuestId = 0;
  AnalyticsEvent GetEvent() const;
};
struct AdsRevenueEventParamContainer {
  double Revenue = 0;
  std::string NetworkName;
  std::string Unit;
  std::string Placement;
  std::string AdFormat;
  int QuestId = 0;
  int InGameTime = 0;
  int SessionId = 0;
  AnalyticsEvent GetEvent() const;
  // The money that such an event tells of.
  static Engine::AdRevenue ReadRevenue(const KW::AnalyticsParameters& parameters);
};
struct RewardedAdsShowErrorParamContainer {
  std::string Error;
  AnalyticsEvent GetEvent() const;
};

struct TotalRewardedAdsViewParamContainer {
  int Count = 0;
  int SessionId = 0;
  int QuestId = 0;
  AnalyticsEvent GetEvent() const;
};
struct TotalInterstitialAdsViewParamContainer {
  int Count = 0;
  int SessionId = 0;
  int QuestId = 0;
  AnalyticsEvent GetEvent() const;
};

struct ViewAdsInChestParamContainer {
  std::string Id;
  AnalyticsEvent GetEvent() const;
};
struct ViewAdsInConverterParamContainer {
  Common::ItemType ItemType{};
  AnalyticsEvent GetEvent() const;
};
struct ViewAdsInWorkbenchParamContainer {
  Common::ToolType ToolType = Common::ToolType::None;
  AnalyticsEvent GetEvent() const;
};

}  // namespace Varnholt::Common
