#include "Configs/Ads/AdsConfig.h"

#include <algorithm>

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(AdsConfig, .AtLeast("AdsLimit", 0).MoreThan("AdsLimitUpdatePeriodInMinutes", 0), AdsLimit,
              AdsLimitUpdatePeriodInMinutes);
DESCRIBE(AdBannerConfig, Token);
// Without a pause, one ad would follow the other without end.
DESCRIBE_WITH(InterstitialDynamicPartConfig, .MoreThan("CooldownInSeconds", 0), StartTimeInMinutes,
              CooldownInSeconds, DelayByRewardedAdInSeconds);
DESCRIBE_WITH(InterstitialsConfig, .TextKey("ShowTimerTemplate", "UI"), CanBeShown, Token,
              AdditionalDelayByConditionsInSeconds, AdditionalDelayOnError, ShowTimerInSeconds,
              ShowTimerTemplate, FirstInterstitialTokenString, SessionNumber,
              InterstitialDynamicPartConfigsList, InterstitialDynamicPartConfigsByCampaignName);

Engine::TimeSpan InterstitialsConfig::ShowPeriodTimeSpan(int playedMinutesToday, int sessionNumber) const {
  const std::vector<InterstitialDynamicPartConfig>& parts = InterstitialDynamicPartConfigsList;
  if (parts.empty()) return Engine::TimeSpan::FromDays(36500);
  InterstitialDynamicPartConfig current = *std::min_element(
      parts.begin(), parts.end(),
      [](const auto& a, const auto& b) { return a.StartTimeInMinutes < b.StartTimeInMinutes; });
  if (sessionNumber >= SessionNumber) {
    for (const InterstitialDynamicPartConfig& part : parts) {
      const bool hasBegun = part.StartTimeInMinutes <= playedMinutesToday;
      if (hasBegun && part.StartTimeInMinutes >= current.StartTimeInMinutes) current = part;
    }
  }
  return Engine::TimeSpan::FromSeconds(current.CooldownInSeconds);
}

}  // namespace Varnholt::Common
