#include "ThirdPartyIntegration/Analytics/AdsAnalytics.h"

#include <fast_float/fast_float.h>
#include <fmt/core.h>

#include "App/Common/Analytics/Milestones.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

const char* PrefixOf(AdsCountType type) {
  switch (type) {
    case AdsCountType::Rewarded: return "RW";
    case AdsCountType::Interstitial: return "INT";
    case AdsCountType::Total: return "ADS";
  }
  return "";
}

}  // namespace

AnalyticsEvent AdsCountParamContainer::GetEvent() const {
  return {Milestones::IsAdsCount(Count) ? PrefixOf(CountType) + std::to_string(Count) : "",
          {{"QuestId", QuestId}}};
}

AnalyticsEvent AdsRevenueEventParamContainer::GetEvent() const {
  return {"AdsRevenue",
          {{"Revenue", fmt::format("{}", Revenue)},
           {"QuestId", QuestId},
           {"InGameTime", InGameTime},
           {"NetworkName", NetworkName},
           {"Unit", Unit},
           {"Placement", Placement},
           {"AdFormat", AdFormat},
           {"SessionId", SessionId}}};
}

Engine::AdRevenue AdsRevenueEventParamContainer::ReadRevenue(const KW::AnalyticsParameters& parameters) {
  const auto text = [&](const char* name) {
    const std::string* const found = parameters.StringParams().Find(name);
    return found ? *found : "";
  };
  const std::string money = text("Revenue");
  double usDollars = 0;
  fast_float::from_chars(money.data(), money.data() + money.size(), usDollars);
  const auto format = Engine::EnumValue<Engine::AdFormat>(text("AdFormat"));
  return {.Unit = {text("Unit"), format.value_or(Engine::AdFormat::Interstitial)},
          .Network = text("NetworkName"),
          .Placement = text("Placement"),
          .UsDollars = usDollars};
}

AnalyticsEvent RewardedAdsShowErrorParamContainer::GetEvent() const {
  return {"ad_rew_show_failed", {{"Error", Error}}};
}

AnalyticsEvent TotalRewardedAdsViewParamContainer::GetEvent() const {
  return {"Ad_Rew_Total", {{"count", Count}, {"sessionId", SessionId}, {"questId", QuestId}}};
}

AnalyticsEvent TotalInterstitialAdsViewParamContainer::GetEvent() const {
  return {"Ad_Inter_Total", {{"count", Count}, {"sessionId", SessionId}, {"questId", QuestId}}};
}

AnalyticsEvent ViewAdsInChestParamContainer::GetEvent() const {
  return {"Ad_Rew_Container", {{"id", Id}}};
}

AnalyticsEvent ViewAdsInConverterParamContainer::GetEvent() const {
  return {"Ad_Rew_Converter", {{"resource", Engine::EnumName(ItemType)}}};
}

AnalyticsEvent ViewAdsInWorkbenchParamContainer::GetEvent() const {
  return {"Ad_Rew_Workbench", {{"tool", Engine::EnumName(ToolType)}}};
}

}  // namespace Varnholt::Common
