/*
 * Takes the server's news about the ad limit into the components of the ads entity and reports
 * each write to ChangesManager. A second system drives ClientAdsManager from the world's update.
 */
#include "App/Client/Ads/AdsSystems.h"

#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/Ads/Interstitials.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Ads.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Messages/AdsMessages.h"
#include "App/Common/Systems/S_Cooldowns.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Ads/AdsConfig.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// Ordered ahead of S_CooldownUpdate, because CountDown starts a cooldown on the ads entity.
class S_ClientAds final : public S_MessageBase {
 public:
  using Before = Engine::Systems<S_CooldownUpdate>;

 private:
  void OnCreate() override {
    On(&S_ClientAds::TakeOverLimit);
    On(&S_ClientAds::CountDown);
  }

  void TakeOverLimit(const UpdateAvailableAdsCountNetworkMessage& message) {
    GetWorld().Single<C_AdsCurrentLimit>().Limit = message.AvailableAdsCount;
    TellChange<C_AdsCurrentLimit>();
  }

  void CountDown(const UpdateAdsLimitRestoreTimerStartNetworkMessage& message) {
    const Engine::Entity ads = GetWorld().SingleEntity<C_AdsTag>();
    GetWorld().At<C_AdsLimitRestoreTimerStart>(ads).UTCDateTime = message.AdsLimitRestoreTimerStart;
    // From minutes to seconds: 1440 minutes give 86400.
    const float period = GetWorld().At<C_AdsConfig>(ads).AdsConfig->AdsLimitUpdatePeriodInMinutes * 60;
    GetWorld().At<C_Cooldown>(ads) = {.StartTime = message.AdsLimitRestoreTimerStart,
                                      .DurationInSeconds = period,
                                      .TimeLeftInSeconds = period};
    GetWorld().Enable<C_Cooldown>(ads);
    TellChange<C_AdsLimitRestoreTimerStart>();
    TellChange<C_Cooldown>();
  }

  // The handlers write straight into the components, so each names the types it has written. T
  // cannot be deduced and must be given.
  template <class T>
  void TellChange() {
    Service<ChangesManager>().AppendChanges<T>(GetWorld().SingleEntity<C_AdsTag>());
  }
};

class S_AdsUpdate final : public Engine::System {
  // The manager keeps watched ads until this call, so their rewards are paid within an update and
  // not inside the ad's callback.
  void OnUpdate() override { ServicesOf(GetWorld()).Need<ClientAdsManager>().Update(); }
};

}  // namespace

void AddAdsSystems(Engine::World& world) {
  AddInterstitials(world);
  AddSystems<CoreLogicGroup, S_ClientAds, S_AdsUpdate>(world);
}

}  // namespace Varnholt::Client
