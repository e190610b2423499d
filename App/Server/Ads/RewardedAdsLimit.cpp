#include "App/Server/Ads/RewardedAdsLimit.h"

#include "App/Common/Components/Ads.h"
#include "App/Common/Messages/AdsMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Ads/AdsConfig.h"
#include "Engine/Core/Clock.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

class S_Ads final : public S_MessageBase {
  void OnCreate() override {
    On(&S_Ads::CountOne);
    On(&S_Ads::KeepPlayedMinutes);
  }

  // The played minutes decide how often ads come by themselves.
  void KeepPlayedMinutes(const InterstitialTimeDataSyncNetworkMessage& message) {
    GetWorld().Single<C_InterstitialTimeData>() = {message.DayPlayTimeInMinutes, message.CurrentDate};
    Service<IStorageManager>().SaveData(GetWorld().SingleEntity<C_InterstitialsTag>());
  }

  void CountOne(const CurrentAdsLimitDecrementRequestNetworkMessage&) {
    if (Left() == FullLimit()) BeginPeriod();
    SetLeft(std::max(0, Left() - 1));
  }

  void OnUpdate() override {
    HandleMessages();
    if (Left() == FullLimit()) return;
    const Engine::TimeSpan elapsed =
        GetClock().UtcNow() - GetWorld().Single<C_AdsLimitRestoreTimerStart>().UTCDateTime;
    if (elapsed.Minutes() > GetWorld().Single<C_AdsConfig>().AdsConfig->AdsLimitUpdatePeriodInMinutes) {
      SetLeft(FullLimit());
    } else if (elapsed < Engine::TimeSpan{}) {
      // The clock was ahead when the period began, and is right again.
      BeginPeriod();
      Save();
    }
  }

  void BeginPeriod() {
    const Engine::DateTime now = GetClock().UtcNow();
    GetWorld().Single<C_AdsLimitRestoreTimerStart>().UTCDateTime = now;
    Send(UpdateAdsLimitRestoreTimerStartNetworkMessage{now});
  }

  int Left() const { return GetWorld().Single<C_AdsCurrentLimit>().Limit; }
  int FullLimit() const { return GetWorld().Single<C_AdsConfig>().AdsConfig->AdsLimit; }

  void SetLeft(int count) {
    GetWorld().Single<C_AdsCurrentLimit>().Limit = count;
    Send(UpdateAvailableAdsCountNetworkMessage{count});
    Save();
  }
  void Save() const { Service<IStorageManager>().SaveData(GetWorld().SingleEntity<C_AdsTag>()); }
};

}  // namespace

void AddRewardedAdsLimit(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_Ads>(world);
}

}  // namespace Varnholt::Server
