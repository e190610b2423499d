#pragma once

#include <functional>
#include <string>
#include <vector>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Core/Signal.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

struct AdsShowCallbackData;

// Shows the ads that a player chooses to watch for a reward. So many of them a day count: those for which
// CanShowRewardedAds is asked first.
//
//   if (ads.CanShowRewardedAds()) ads.ShowRewardedAds("converter", [this] { GivePlanks(); });
class ClientAdsManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  enum class Counts { No, Yes };

  // Whether one that counts is left. Never between two maps.
  bool CanShowRewardedAds() const { return GetCurrentLimit() > 0; }
  // How many are left, or -1 between two maps.
  int GetCurrentLimit() const;
  // Until all are there again; zero while none is missing.
  Engine::TimeSpan GetRemainingTimeUntilUpdateLimit() const;

  // Only an ad that was watched to its end calls `onSuccess`. When that is between two maps, it does so on the
  // next one. The placement tells the analytics where the player was.
  void ShowRewardedAds(const std::string& placement, std::function<void()> onSuccess,
                       Counts counts = Counts::Yes);

  Engine::Signal<> OnRewardedAdViewed{"Rewarded ad viewed"};

  void SetWorld(Engine::World& world);
  void Reset() override { _world = nullptr; }

 private:
  struct Request {
    std::function<void()> OnSuccess;
    Counts DoesCount = Counts::Yes;
  };

  void OnShown(const Request& request, const AdsShowCallbackData& end);
  void Reward(const Request& request);
  void TellAnalytics() const;
  static void ReportError(const std::string& error);

  Engine::Ref<Engine::World> _world;
  // Watched between two maps.
  std::vector<Request> _watched;
};

}  // namespace Varnholt::Client
