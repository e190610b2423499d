#pragma once

#include <functional>
#include <optional>
#include <string>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Motion/Routine.h"
#include "Engine/Services/AdMediation.h"

namespace Varnholt::Client {

// How the ad service knows this game.
struct AdsSettings {
  std::string Key = "varnholt";
  std::string RewardedAdUnit = "b3c1f0a97d5e2648";
  std::string InterstitialAdUnit = "4e86d2b90c7fa135";
  std::string BannerAdUnit = "91a7e3c52f08bd64";
};

// How an ad that was to be shown has ended.
struct AdsShowCallbackData {
  bool IsSuccess = false;
  // Empty when the player has closed the ad too early.
  std::string ErrorData;
  // Set only after a rewarded ad that was watched to its end.
  std::optional<Engine::AdReward> RewardData;
};

// Shows ads, and sees to it that the next one of each kind is always on its way. The game rests from the
// moment an ad is asked for until it has gone, and is silent while the ad is on the screen.
//
// Services may forget to tell that an ad has gone. A touch that reaches the game shows it as well. What the
// service tells later still counts for that ad, not for the next one.
class AdsController final : public Common::IManager {
 public:
  using ShowCallback = std::function<void(const AdsShowCallbackData&)>;

  // Starts the service. It must outlive the controller.
  void Init(Engine::AdMediation& mediation, const AdsSettings& settings, const std::string& userId);

  // False when there is no ad to show. The callback then tells so for a rewarded ad, and stays silent for an
  // interstitial. Otherwise it comes once: with the reward, or with the end of the ad, however long that
  // lasts. An ad that does not come to the screen in time is given up: a rewarded one with an error, and its
  // reward still arrives if it was only late; an interstitial as if it had been seen, or the next one would
  // follow at once.
  bool ShowInterstitialAd(const std::string& placement, ShowCallback callback);
  bool ShowRewardedAd(const std::string& placement, ShowCallback callback);

  // One ad at a time is shown. True until it has gone from the screen.
  bool IsShowing() const { return _isShowing; }

  void ShowAdBanner();
  void HideAdBanner();
  bool IsBannerShowed() const { return _isBannerShowed; }
  // In pixels. For some frames after it was asked for, the banner has none.
  float GetAdBannerHeight() const { return _isBannerShowed ? _mediation->BannerHeight() : 0; }
  Engine::Signal<> BannerHeightChanged{"Ad banner"};

  Engine::Signal<Engine::AdRevenue> OnAdRevenuePaid{"Ad revenue"};

 private:
  // Has a unit until the service has told its end.
  struct Ad {
    Engine::AdUnit Unit;
    // Empty once it was called, because a reward comes before the ad has gone from the screen.
    ShowCallback Callback;

    bool IsOpen() const { return !Unit.Id.empty(); }
  };

  void OnInitialized();
  void Load(const Engine::AdUnit& unit) { _mediation->Load(unit); }
  bool TryShow(const Engine::AdUnit& unit, const std::string& placement, ShowCallback& callback);
  void OnDisplayed(const Engine::AdUnit& unit);
  void OnReward(const Engine::AdReward& reward);
  void OnHidden(const Engine::AdUnit& unit);
  void OnDisplayFailed(const Engine::AdUnit& unit, const std::string& error);
  void OnTouched(const glm::vec2& pixel);
  void EndShow(const AdsShowCallbackData& data);
  Engine::Routine GiveUpIfLate();
  void GiveUp();
  void SetShowing(bool isShowing);
  static void Answer(Ad& ad, const AdsShowCallbackData& data);

  Engine::AdMediation* _mediation = nullptr;
  AdsSettings _settings;
  Engine::AdUnit _rewarded, _interstitial;
  Engine::Subscriptions _subscriptions;
  bool _isShowing = false;
  // Runs until the ad has begun or ended.
  Engine::Routine _waitForBegin;
  // The ad that was asked for last, and the one before it.
  Ad _ad, _earlier;
  // While an ad is on the screen.
  Engine::Subscription _touches;
  bool _isBannerShowed = false;
};

}  // namespace Varnholt::Client
