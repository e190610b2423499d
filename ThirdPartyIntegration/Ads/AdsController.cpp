#include "ThirdPartyIntegration/Ads/AdsController.h"

#include <utility>

#include "App/Client/Ads/AdMediationManager.h"
#include "App/Client/Windows/UILayer.h"
#include "App/Common/Services/PauseStatusManager.h"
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
  _subscriptions += mediation.Displayed.Subscribe([this](const AdUnit& unit) { OnDisplayed(unit); });
  _subscriptions +=
      mediation.RewardReceived.Subscribe([this](const Engine::AdReward& reward) { OnReward(reward); });
  _subscriptions += mediation.Hidden.Subscribe([this](const AdUnit& unit) {
    OnHidden(unit);
    // Some services load nothing while an ad is on the screen, so the next one is loaded after it.
    Load(unit);
  });
  _subscriptions += mediation.DisplayFailed.Subscribe(
      [this](const AdUnit& unit, const std::string& error) { OnDisplayFailed(unit, error); });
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
  // A map that began before the service was ready has asked in vain.
  if (_isBannerShowed) _mediation->ShowBanner();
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
    if (_ad.IsOpen()) _earlier = std::move(_ad);
    _ad = {.Unit = unit, .Callback = std::move(callback)};
    SetShowing(true);
    _mediation->Show(unit, placement);
    _waitForBegin = Engine::StartRoutine(GiveUpIfLate());
  }
  Load(unit);
  return isReady;
}

void AdsController::OnDisplayed(const AdUnit& unit) {
  if (unit == _ad.Unit) {
    _earlier = {};
  } else {
    // One that was given up has only been late.
    std::swap(_ad, _earlier);
  }
  SetShowing(true);
  Engine::Application::Current().GetMixer().SetMuted(true);
  _touches = Engine::Application::Current().GetTouches().Began.Subscribe(
      [this](const Engine::Touch& touch) { OnTouched(touch.Position); });
}

void AdsController::OnReward(const Engine::AdReward& reward) {
  const bool isEarlier = _earlier.Unit.Format == Engine::AdFormat::Rewarded;
  Answer(isEarlier ? _earlier : _ad, {.IsSuccess = true, .RewardData = reward});
}

void AdsController::OnHidden(const AdUnit& unit) {
  if (unit == _earlier.Unit) {
    _earlier = {};
  } else {
    EndShow({.IsSuccess = unit.Format == Engine::AdFormat::Interstitial});
  }
}

void AdsController::OnDisplayFailed(const AdUnit& unit, const std::string& error) {
  EngineLoggerUtils::Error("AdsController", "AdDisplayFailed [{}]: {}", unit.Id, error);
  if (unit != _ad.Unit) {
    _earlier = {};
  } else if (!_isShowing) {
    // It was given up before, so whoever asked for it has heard of the error.
    _ad = {};
  } else if (_earlier.IsOpen() && unit.Format == Engine::AdFormat::Interstitial) {
    // A service that refuses an ad because of the one before it would refuse the next one, too, and each try
    // lets go of the stick. So this one counts as seen.
    EndShow({.IsSuccess = true});
  } else {
    EndShow({.ErrorData = error});
  }
}

void AdsController::OnTouched(const glm::vec2& pixel) {
  // On a desk the ad is a panel of the game's own interface.
  if (IsCovered(pixel, UILayer::Services)) return;
  SetShowing(false);
  // A reward may still come.
  if (_ad.Unit.Format == Engine::AdFormat::Interstitial) Answer(_ad, {.IsSuccess = true});
}

void AdsController::EndShow(const AdsShowCallbackData& data) {
  SetShowing(false);
  Ad ad = std::exchange(_ad, {});
  Answer(ad, data);
}

// Counts only frames of the game. While an ad has the screen for itself there are none, and what the service
// tells meanwhile arrives after them.
Engine::Routine AdsController::GiveUpIfLate() {
  co_await Engine::Seconds(LongestStart);
  GiveUp();
}

void AdsController::GiveUp() {
  SetShowing(false);
  if (_ad.Unit.Format == Engine::AdFormat::Interstitial) return Answer(_ad, {.IsSuccess = true});
  // The ad may still come, and then bring its reward.
  Ad late = _ad;
  Answer(late, {.ErrorData = fmt::format("ADS: {} HAS NOT BEGUN IN TIME", late.Unit.Id)});
}

void AdsController::SetShowing(bool isShowing) {
  _isShowing = isShowing;
  _waitForBegin.Stop();
  auto& pauses = Common::ManagerFactory::Get<Common::PauseStatusManager>();
  if (isShowing) return pauses.OnAdsStart();
  _touches = {};
  Engine::Application::Current().GetMixer().SetMuted(false);
  pauses.OnAdsFinish();
}

void AdsController::Answer(Ad& ad, const AdsShowCallbackData& data) {
  if (const ShowCallback callback = std::exchange(ad.Callback, nullptr)) callback(data);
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
