/*
 * Starts rewarded ads and interstitials through AdsController and settles their results once a
 * world is there. A rewarded ad that was watched waits in a list until Update pays for it. An
 * interstitial that ends without a world waits for SetWorld, otherwise it is settled at once.
 * Revenue reports are queued as well and leave one by one with Update.
 */
#include "App/Client/Ads/ClientAdsManager.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Statistics/ClientStatisticsManager.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Ads.h"
#include "App/Common/Messages/AdsMessages.h"
#include "App/Common/Quests/QuestUtils.h"
#include "Configs/Ads/AdsConfig.h"
#include "Engine/Core/Clock.h"
#include "ThirdPartyIntegration/Ads/AdsController.h"
#include "ThirdPartyIntegration/Analytics/AdsAnalytics.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"

namespace Varnholt::Client {

using namespace Common;

ClientAdsManager::ClientAdsManager() {
  // The report is only queued here, because its event names the active quest, and there may be no
  // world to ask at this moment.
  _revenueReports = ManagerFactory::Get<AdsController>().OnAdRevenuePaid.Subscribe(
      [this](const Engine::AdRevenue& revenue) { _revenues.push_back(revenue); });
}

bool ClientAdsManager::HasRewardedAds() const {
  return _world && _world->Single<C_AdsConfig>().AdsConfig->AdsLimit > 0;
}

int ClientAdsManager::GetCurrentLimit() const {
  // A world without C_AdsCurrentLimit also gives -1, so CanShowRewardedAds stays false until the
  // component is there.
  const C_AdsCurrentLimit* const left = _world ? _world->TrySingle<C_AdsCurrentLimit>() : nullptr;
  return left ? left->Limit : -1;
}

Engine::TimeSpan ClientAdsManager::GetRemainingTimeUntilUpdateLimit() const {
  if (!_world) return {};
  const AdsConfig& config = *_world->Single<C_AdsConfig>().AdsConfig;
  if (GetCurrentLimit() == config.AdsLimit) return {};
  const Engine::DateTime start = _world->Single<C_AdsLimitRestoreTimerStart>().UTCDateTime;
  // With a period of 1440 minutes that began 400 minutes ago, 1040 minutes remain. The result
  // falls below zero if the period has run out and no new start has been set.
  return start + Engine::TimeSpan::FromMinutes(config.AdsLimitUpdatePeriodInMinutes) -
         _world->GetClock().UtcNow();
}

void ClientAdsManager::SetWorld(Engine::World& world) {
  _world = world;
  // The world is set first, since CompleteInterstitial uses it without a check. The exchange
  // leaves the list empty, so no outcome is settled twice.
  for (const bool isSuccess : std::exchange(_shownInterstitials, {})) CompleteInterstitial(isSuccess);
}

void ClientAdsManager::ShowRewardedAds(const std::string& placement, std::function<void()> onSuccess,
                                       Counts counts) {
  if (counts == Counts::Yes && !CanShowRewardedAds()) return;
  // The player has tapped a second time: the first ad goes on.
  if (ManagerFactory::Get<AdsController>().IsShowing()) return;
  const bool isShown = ManagerFactory::Get<AdsController>().ShowRewardedAd(
      placement, [this, request = Request{std::move(onSuccess), counts}](const AdsShowCallbackData& end) {
        OnShown(request, end);
      });
  // The callback above reports this failure, too. Both reports are wanted, because the analytics count them.
  if (!isShown) ReportError("Rewarded ad was not loaded yet");
}

// An ad that ends without an error, but also without success or reward data, is dropped: no reward
// follows and nothing is reported.
void ClientAdsManager::OnShown(const Request& request, const AdsShowCallbackData& end) {
  if (!end.ErrorData.empty()) {
    ShowError();
    ReportError(end.ErrorData);
  } else if (end.IsSuccess && end.RewardData) {
    _watched.push_back(request);
  }
}

// Called from Update, because TellAnalytics needs the world. The limit is not lowered here: the
// server is asked to do it, and GetCurrentLimit returns the old number until S_ClientAds has
// written the new one.
void ClientAdsManager::Reward(const Request& request) {
  ManagerFactory::Get<ClientStatisticsManager>().IncrementStatistic(StatisticType::TotalRewardedAds);
  TellAnalytics(AdsCountType::Rewarded);
  if (request.OnSuccess) request.OnSuccess();
  if (request.DoesCount == Counts::Yes) {
    ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
        CurrentAdsLimitDecrementRequestNetworkMessage{});
  }
  OnRewardedAdViewed.Publish();
}

bool ClientAdsManager::ShowInterstitial() {
  const bool isShown = ManagerFactory::Get<AdsController>().ShowInterstitialAd(
      "interstitial", [this](const AdsShowCallbackData& end) { OnInterstitialShown(end.IsSuccess); });
  if (!isShown) DelayInterstitials();
  return isShown;
}

// The ad's callback may arrive after Reset has dropped the world. The outcome is then kept, as the
// timer and the counters it changes belong to a world.
void ClientAdsManager::OnInterstitialShown(bool isSuccess) {
  if (_world) {
    CompleteInterstitial(isSuccess);
  } else {
    _shownInterstitials.push_back(isSuccess);
  }
}

void ClientAdsManager::CompleteInterstitial(bool isSuccess) {
  ManagerFactory::Get<ClientStatisticsManager>().IncrementStatistic(StatisticType::TotalInterstitialAds);
  TellAnalytics(AdsCountType::Interstitial);
  if (!isSuccess) return DelayInterstitials();
  OnInterstitialFinish.Publish();
  // The next wait begins when this ad has ended, so the time spent watching it does not count
  // towards the next one.
  _world->Single<C_InterstitialsTimer>().StartTime = _world->GetClock().UtcNow();
  ++_world->Single<C_InterstitialShownTimes>().ShowTimes;
  ManagerFactory::Get<ChangesManager>().AppendChanges<C_InterstitialShownTimes>(
      _world->SingleEntity<C_InterstitialsTag>());
}

// Moves the start of the wait, and with it the moment the next ad is due. With a delay of 30
// seconds, an ad that came due one second ago is due again in 29. Without the shift,
// S_Interstitials would try again at its next update.
void ClientAdsManager::DelayInterstitials() {
  Engine::DateTime& start = _world->Single<C_InterstitialsTimer>().StartTime;
  start = start.AddSeconds(_world->Single<C_InterstitialConfig>().Config->AdditionalDelayOnError);
}

void ClientAdsManager::Update() {
  // The list is emptied before the rewards run, so a callback that leads to another watched ad
  // does not change the vector being walked.
  for (const Request& request : std::exchange(_watched, {})) Reward(request);
  if (_revenues.empty()) return;
  // One report for each call: five that arrive together take five updates to send.
  const Engine::AdRevenue revenue = std::move(_revenues.front());
  _revenues.pop_front();
  const auto& statistics = ManagerFactory::Get<LocalStatisticManager>();
  ManagerFactory::Get<AnalyticsController>().SendEvent(
      AdsRevenueEventParamContainer{.Revenue = revenue.UsDollars,
                                    .NetworkName = revenue.Network,
                                    .Unit = revenue.Unit.Id,
                                    .Placement = revenue.Placement,
                                    .AdFormat = std::string(Engine::EnumName(revenue.Unit.Format)),
                                    .QuestId = GetActiveQuestLocator(*_world).GlobalIdxForAnalytics,
                                    .InGameTime = statistics.InGameTime(),
                                    .SessionId = statistics.SessionId()});
}

// With 3 rewarded ads and 2 interstitials on record, the end of another rewarded ad sends 4 for
// its kind and 6 for the total. Needs a world, because the active quest is part of each event.
void ClientAdsManager::TellAnalytics(AdsCountType kind) const {
  const auto& statistics = ManagerFactory::Get<ClientStatisticsManager>();
  const int rewarded = statistics.GetStatisticAmount(StatisticType::TotalRewardedAds);
  const int interstitials = statistics.GetStatisticAmount(StatisticType::TotalInterstitialAds);
  // The statistics do not know yet of the ad that was just watched.
  const int count = (kind == AdsCountType::Rewarded ? rewarded : interstitials) + 1;
  const int quest = GetActiveQuestLocator(*_world).GlobalIdxForAnalytics;
  const int session = ManagerFactory::Get<LocalStatisticManager>().SessionId();
  const auto& analytics = ManagerFactory::Get<AnalyticsController>();
  if (kind == AdsCountType::Rewarded) {
    analytics.SendEvent(TotalRewardedAdsViewParamContainer{count, session, quest});
  } else {
    analytics.SendEvent(TotalInterstitialAdsViewParamContainer{count, session, quest});
  }
  analytics.SendEvent(AdsCountParamContainer{.CountType = kind, .Count = count, .QuestId = quest});
  analytics.SendEvent(AdsCountParamContainer{
      .CountType = AdsCountType::Total, .Count = rewarded + interstitials + 1, .QuestId = quest});
}

void ClientAdsManager::ShowError() {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  ManagerFactory::Get<UIManager>().Windows.Open<ErrorPopup>(
      {.Title = localization.GetUIText("error"), .Text = localization.GetUIText("error_description")});
}

void ClientAdsManager::ReportError(const std::string& error) {
  ManagerFactory::Get<AnalyticsController>().SendEvent(RewardedAdsShowErrorParamContainer{.Error = error});
}

}  // namespace Varnholt::Client
