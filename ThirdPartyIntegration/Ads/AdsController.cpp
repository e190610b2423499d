#include "ThirdPartyIntegration/Ads/AdsController.h"

#include <utility>

#include "App/Client/Ads/AdMediationManager.h"
#include "Engine/App/Application.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using Common::EngineLoggerUtils;
using Engine::AdUnit;

namespace {

// In seconds. By then an ad is on the screen, or never will be.
constexpr double LongestStart = 15;

}  // namespace

void AdsController::Init(Engine::AdMediation& mediation, const AdsSettings& settings,
                         const std::string& userId) {
  _mediation = &mediation;
  _settings = settings;
  _rewarded = {settings.RewardedAdUnit, Engine::AdFormat::Rewarded};
  _interstitial = {settings.InterstitialAdUnit, Engine::AdFormat::Interstitial};

  _subscriptions += mediation.Initialized.Subscribe([this] { OnInitialized(); });
  _subscriptions += mediation.LoadFailed.Subscribe([this](const AdUnit& unit, const std::string&) {
    // Loading waits for the next frame, or a service that fails at once would keep the game here for ever.
    Engine::Application::Current().GetMainThread().Post([this, unit] { Load(unit); });
  });
  // An ad that was given up too early may still come.
  _subscriptions += mediation.Displayed.Subscribe([this](const AdUnit&) {
    _isShowing = _hasBegun = true;
    Engine::Application::Current().GetMixer().SetMuted(true);
  });
  _subscriptions += mediation.RewardReceived.Subscribe(
      [this](const Engine::AdReward& reward) { Answer({.IsSuccess = true, .RewardData = reward}); });
  _subscriptions += mediation.Hidden.Subscribe([this](const AdUnit& unit) {
    EndShow({.IsSuccess = unit.Format == Engine::AdFormat::Interstitial});
    // Some services load nothing while an ad is on the screen, so the next one is loaded after it.
    Load(unit);
  });
  _subscriptions += mediation.DisplayFailed.Subscribe([this](const AdUnit& unit, const std::string& error) {
    EngineLoggerUtils::Error("AdsController", "AdDisplayFailed [{}]: {}", unit.Id, error);
    EndShow({.ErrorData = error});
  });
  _subscriptions += mediation.RevenuePaid.Subscribe(
      [this](const Engine::AdRevenue& revenue) { OnAdRevenuePaid.Publish(revenue); });

  mediation.Start(settings.Key, userId);
  Load(_rewarded);
  Load(_interstitial);
}

void AdsController::OnInitialized() {
  _mediation->CreateBanner({.Unit = _settings.BannerAdUnit,
                            .Placement = "Banner",
                            .Background = {0, 0, 0, 1},
                            .Parameters = {{"adaptive_banner", "false"}}});
  Common::ManagerFactory::Get<AdMediationManager>().IsInitialized.Set(true);
}

bool AdsController::ShowInterstitialAd(const std::string& placement, ShowCallback callback) {
  return TryShow(_interstitial, placement, callback);
}

bool AdsController::ShowRewardedAd(const std::string& placement, ShowCallback callback) {
  if (TryShow(_rewarded, placement, callback)) return true;
  callback({.ErrorData = "ADS: REWARDED CALL AD IS NOT READY"});
  return false;
}

// Shows an ad and takes the callback, if there is one to show.
bool AdsController::TryShow(const AdUnit& unit, const std::string& placement, ShowCallback& callback) {
  const bool isReady = !_isShowing && _mediation->IsReady(unit);
  if (isReady) {
    _isShowing = true;
    _hasBegun = false;
    _showCallback = std::move(callback);
    _mediation->Show(unit, placement);
    Engine::Application::Current().GetMainThread().PostAfter(LongestStart, [this, unit, show = ++_lastShow] {
      if (_isShowing && !_hasBegun && show == _lastShow) GiveUp(unit);
    });
  }
  Load(unit);
  return isReady;
}

void AdsController::Answer(const AdsShowCallbackData& data) {
  if (const ShowCallback callback = std::exchange(_showCallback, nullptr)) callback(data);
}

void AdsController::EndShow(const AdsShowCallbackData& data) {
  _isShowing = false;
  Engine::Application::Current().GetMixer().SetMuted(false);
  Answer(data);
}

void AdsController::GiveUp(const AdUnit& unit) {
  const ShowCallback callback = _showCallback;
  EndShow({.ErrorData = fmt::format("ADS: {} HAS NOT BEGUN IN TIME", unit.Id)});
  if (unit.Format == Engine::AdFormat::Rewarded && !_isShowing) _showCallback = callback;
}

void AdsController::ShowAdBanner() {
  _isBannerShowed = true;
  _mediation->ShowBanner();
  BannerHeightChanged.Publish();
}

void AdsController::HideAdBanner() {
  _isBannerShowed = false;
  _mediation->HideBanner();
  BannerHeightChanged.Publish();
}

}  // namespace Varnholt::Client
