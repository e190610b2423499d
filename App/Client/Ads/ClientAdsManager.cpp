#include "App/Client/Ads/ClientAdsManager.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Statistics/ClientStatisticsManager.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Common/Components/Ads.h"
#include "App/Common/Messages/AdsMessages.h"
#include "App/Common/Quests/QuestUtils.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Configs/Ads/AdsConfig.h"
#include "Engine/Core/Clock.h"
#include "ThirdPartyIntegration/Ads/AdsController.h"
#include "ThirdPartyIntegration/Analytics/AdsEvents.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"

namespace Varnholt::Client {

using namespace Common;

int ClientAdsManager::GetCurrentLimit() const {
  const C_AdsCurrentLimit* const left = _world ? _world->TrySingle<C_AdsCurrentLimit>() : nullptr;
  return left ? left->Limit : -1;
}

Engine::TimeSpan ClientAdsManager::GetRemainingTimeUntilUpdateLimit() const {
  if (!_world) return {};
  const AdsConfig& config = *_world->Single<C_AdsConfig>().AdsConfig;
  if (GetCurrentLimit() == config.AdsLimit) return {};
  const Engine::DateTime start = _world->Single<C_AdsLimitRestoreTimerStart>().UTCDateTime;
  return start + Engine::TimeSpan::FromMinutes(config.AdsLimitUpdatePeriodInMinutes) -
         _world->GetClock().UtcNow();
}

void ClientAdsManager::SetWorld(Engine::World& world) {
  _world = world;
  for (const Request& request : std::exchange(_watched, {})) Reward(request);
}

void ClientAdsManager::ShowRewardedAds(const std::string& placement, std::function<void()> onSuccess,
                                       Counts counts) {
  if (counts == Counts::Yes && !CanShowRewardedAds()) return;
  ManagerFactory::Get<PauseStatusManager>().OnAdsStart();
  ManagerFactory::Get<AdsController>().ShowRewardedAd(
      placement, [this, request = Request{std::move(onSuccess), counts}](const AdsShowCallbackData& end) {
        OnShown(request, end);
      });
}

void ClientAdsManager::OnShown(const Request& request, const AdsShowCallbackData& end) {
  ManagerFactory::Get<PauseStatusManager>().OnAdsFinish();
  if (!end.ErrorData.empty()) {
    ReportError(end.ErrorData);
  } else if (end.IsSuccess && end.RewardData && _world) {
    Reward(request);
  } else if (end.IsSuccess && end.RewardData) {
    _watched.push_back(request);
  }
}

void ClientAdsManager::Reward(const Request& request) {
  ManagerFactory::Get<ClientStatisticsManager>().IncrementStatistic(StatisticType::TotalRewardedAds);
  TellAnalytics();
  if (request.OnSuccess) request.OnSuccess();
  if (request.DoesCount == Counts::Yes) {
    ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
        CurrentAdsLimitDecrementRequestNetworkMessage{});
  }
  OnRewardedAdViewed.Publish();
}

void ClientAdsManager::TellAnalytics() const {
  // Without the one that was just watched.
  const auto& statistics = ManagerFactory::Get<ClientStatisticsManager>();
  const int rewarded = statistics.GetStatisticAmount(StatisticType::TotalRewardedAds) + 1;
  const int all = rewarded + statistics.GetStatisticAmount(StatisticType::TotalInterstitialAds);
  const int quest = GetActiveQuestLocator(*_world).GlobalIdxForAnalytics;
  const auto& analytics = ManagerFactory::Get<AnalyticsController>();
  analytics.SendEvent(TotalRewardedAdsViewParamContainer{
      .Count = rewarded,
      .SessionId = ManagerFactory::Get<LocalStatisticManager>().SessionId(),
      .QuestId = quest});
  analytics.SendEvent(
      AdsCountParamContainer{.CountType = AdsCountType::Rewarded, .Count = rewarded, .QuestId = quest});
  analytics.SendEvent(
      AdsCountParamContainer{.CountType = AdsCountType::Total, .Count = all, .QuestId = quest});
}

void ClientAdsManager::ReportError(const std::string& error) {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  ManagerFactory::Get<UIManager>().Windows.Open<ErrorPopup>(
      {.Title = localization.GetUIText("error"), .Text = localization.GetUIText("error_description")});
  ManagerFactory::Get<AnalyticsController>().SendEvent(RewardedAdsShowErrorParamContainer{.Error = error});
}

}  // namespace Varnholt::Client
