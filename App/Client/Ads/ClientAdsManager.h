#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Core/Signal.h"
#include "Engine/Ecs/World.h"
#include "Engine/Services/AdMediation.h"

namespace Varnholt::Common {
enum class AdsCountType;
}

namespace Varnholt::Client {

struct AdsShowCallbackData;

// Shows ads. Most of those that the player watches for a reward count, and he may watch only so many of them
// each day. Before one that counts, ask CanShowRewardedAds:
//
//   if (ads.CanShowRewardedAds()) ads.ShowRewardedAds("converter", [this] { GivePlanks(); });
class ClientAdsManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  ClientAdsManager();

  enum class Counts { No, Yes };

  // Whether the game has ads that count at all.
  bool HasRewardedAds() const;
  // Whether the player may watch another ad that counts. Always false between two maps.
  bool CanShowRewardedAds() const { return HasRewardedAds() && GetCurrentLimit() > 0; }
  // How many ads that count are left for today, or -1 between two maps.
  int GetCurrentLimit() const;
  // How long it takes until the player may watch the whole number of ads again. Zero while he has watched
  // none.
  Engine::TimeSpan GetRemainingTimeUntilUpdateLimit() const;

  // Calls `onSuccess` if the ad was watched to its end. While no map is played, that call waits for the next
  // one. The placement tells the analytics where the player was.
  void ShowRewardedAds(const std::string& placement, std::function<void()> onSuccess,
                       Counts counts = Counts::Yes);

  Engine::Signal<> OnRewardedAdViewed{"Rewarded ad viewed"};

  // Shows an ad that the player has not asked for. False when there is none.
  bool ShowInterstitial();
  Engine::Signal<> OnInterstitialFinish{"Interstitial finished"};

  void SetWorld(Engine::World& world);
  // To be called in each update of the world.
  void Update();
  void Reset() override { _world = nullptr; }

 private:
  struct Request {
    std::function<void()> OnSuccess;
    Counts DoesCount = Counts::Yes;
  };

  void OnShown(const Request& request, const AdsShowCallbackData& end);
  void Reward(const Request& request);
  void OnInterstitialShown(bool isSuccess);
  void CompleteInterstitial(bool isSuccess);
  void DelayInterstitials();
  void TellAnalytics(Common::AdsCountType kind) const;
  static void ShowError();
  static void ReportError(const std::string& error);

  Engine::Ref<Engine::World> _world;
  // Ads that were watched to the end. Their rewards come with the next update: a map that is built or left
  // loses them.
  std::vector<Request> _watched;
  // For each ad that came by itself, whether the player could see it.
  std::vector<bool> _shownInterstitials;
  // What ads have earned. Reports come in bursts.
  std::deque<Engine::AdRevenue> _revenues;
  Engine::Subscription _revenueReports;
};

}  // namespace Varnholt::Client
