/*
 * Decides when an ad comes by itself. It is due one period after the start time in
 * C_InterstitialsTimer, and whatever delays it moves that start instead of keeping a countdown of
 * its own. Each update counts the minutes played and, outside a pause, checks whether the ad is
 * due. It is then put off if it would disturb, or else requested from ClientAdsManager.
 */
#include "App/Client/Ads/Interstitials.h"

#include "App/Adapter/IClientAdapter.h"
#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/Ads/InterstitialPause.h"
#include "App/Client/Monsters/UnitStates.h"
#include "App/Client/Scenarios/ScreenPhases.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Ads.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/AdsMessages.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Ads/AdsConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// Asked anew each time, since the period depends on the minutes played today and the session: the
// due moment can shift although the start time stays.
Engine::TimeSpan ShowPeriod(Engine::World& world) {
  return world.Single<C_InterstitialConfig>().Config->ShowPeriodTimeSpan(
      world.Single<C_InterstitialTimeData>().DayPlayTimeInMinutes,
      ServicesOf(world).Need<LocalStatisticManager>().SessionId());
}

class S_Interstitials final : public Engine::System {
  void OnCreate() override {
    // AdPermissions enables and disables this timer, and so decides whether the system runs.
    Require(GetWorld().Query<C_InterstitialsTimer>());
    _countedUntil = GetClock().GameTime();
  }

  void OnStartRunning() override {
    auto& ads = ServicesOf(GetWorld()).Need<ClientAdsManager>();
    _subscriptions += ads.OnInterstitialFinish.Subscribe([this] { RewardFirst(); });
    // After a rewarded ad, no other ad comes by itself for a while.
    _subscriptions += ads.OnRewardedAdViewed.Subscribe([this] {
      Engine::DateTime& start = GetWorld().Single<C_InterstitialsTimer>().StartTime;
      // With a period of 180 seconds, an ad not yet due gets its start set to now and a full new
      // wait. One overdue by 20 seconds waits 160. The minimum keeps the wait from exceeding one
      // period.
      start = std::min(start + ShowPeriod(GetWorld()), GetClock().UtcNow());
    });
    _subscriptions +=
        ServicesOf(GetWorld()).Need<PauseStatusManager>().Subscribe([this](const PauseStatus& status) {
          const Engine::Entity interstitials = GetWorld().SingleEntity<C_InterstitialsTag>();
          // Only a status equal to the default one ends the rest; any other begins it or lets it
          // go on.
          if (status == PauseStatus()) {
            InterstitialPauseFinish(GetWorld(), interstitials);
          } else {
            InterstitialPauseStart(GetWorld(), interstitials);
          }
        });
  }
  // Without this, the next OnStartRunning would add a second set, and each signal would be handled
  // twice.
  void OnStopRunning() override { _subscriptions = {}; }

  void OnUpdate() override {
    CountPlayedMinutes();
    const Engine::Entity interstitials = GetWorld().SingleEntity<C_InterstitialsTag>();
    // During a rest the start time is not yet corrected, so the time left would be too short.
    if (GetWorld().IsEnabled<C_Pause>(interstitials)) return;
    if (GetRemainingInterstitialTime(GetWorld()) >= Engine::TimeSpan()) return;
    if (WouldDisturb(GetWorld())) {
      const float delay =
          GetWorld().Single<C_InterstitialConfig>().Config->AdditionalDelayByConditionsInSeconds;
      // Puts the next check off by the delay instead of asking again in each update while the hero
      // is busy.
      Engine::DateTime& start = GetWorld().Single<C_InterstitialsTimer>().StartTime;
      start = start.AddSeconds(delay);
    } else if (ServicesOf(GetWorld()).Need<ClientAdsManager>().ShowInterstitial()) {
      // InterstitialPauseFinish clears this tag and then leaves the timer alone, so the pause made
      // by the ad is not added to the wait.
      GetWorld().Enable<C_InterstitialPlayTag>(interstitials);
    }
  }

  // By the game's own time: the hours in which the phone sleeps are not played.
  void CountPlayedMinutes() {
    C_InterstitialTimeData& time = GetWorld().Single<C_InterstitialTimeData>();
    // Whole minutes only: after 150 seconds it counts 2 and moves the mark by 120, so the other 30
    // count towards the next minute.
    const int minutes = static_cast<int>((GetClock().GameTime() - _countedUntil) / 60);
    _countedUntil += 60 * minutes;
    time.DayPlayTimeInMinutes += minutes;
    const Engine::DateTime today = GetClock().Now().Date();
    const bool isNewDay = time.CurrentDate != today;
    // A new day starts from zero, dropping even the minutes just added. The server is told of it
    // although no full minute may have passed.
    if (isNewDay) time = {.CurrentDate = today};
    if (minutes != 0 || isNewDay) {
      Road().ClientSendMessage(
          InterstitialTimeDataSyncNetworkMessage{time.DayPlayTimeInMinutes, time.CurrentDate});
    }
  }

  // The flag prevents a second request while the first may still be on its way. The look into the
  // inventory covers a token that the hero already had.
  void RewardFirst() {
    if (_hasRewarded) return;
    _hasRewarded = true;
    const int token = TokenRegistry::GetIntToken(
        GetWorld().Single<C_InterstitialConfig>().Config->FirstInterstitialTokenString);
    if (GetHeroInventory(GetWorld()).HasDataItem(ItemType::Token, token)) return;
    Road().ClientSendMessage(TransactionRequestNetworkMessage{
        {ItemType::Token, token}, EntityRegistry::GodEntityId, EntityRegistry::HeroEntityId});
  }

  IClientAdapter& Road() const { return ServicesOf(GetWorld()).Need<IClientAdapter>(); }

  double _countedUntil = 0;
  bool _hasRewarded = false;
  Engine::Subscriptions _subscriptions;
};

}  // namespace

bool WouldDisturb(Engine::World& world) {
  return world.IsEnabled<C_IsBusy>(world.SingleEntity<C_HeroTag>()) || IsHeroHunted(world) ||
         IsPlayerWatching() || !world.Query<C_CameraTemporaryTarget>().IsEmpty() ||
         ServicesOf(world).Need<UIManager>().Windows.OpenedCount() > 0;
}

// Needs an enabled timer, which both callers make sure of. Below zero means overdue, and
// S_Interstitials acts only then.
Engine::TimeSpan GetRemainingInterstitialTime(Engine::World& world) {
  return world.Single<C_InterstitialsTimer>().StartTime + ShowPeriod(world) - world.GetClock().UtcNow();
}

void AddInterstitials(Engine::World& world) {
  AddSystems<PreLogicGroup, S_Interstitials>(world);
}

}  // namespace Varnholt::Client
