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

  // They decide how often ads come by themselves.
  void KeepPlayedMinutes(const InterstitialTimeDataSyncNetworkMessage& message) {
    GetWorld().Single<C_InterstitialTimeData>() = {message.LastSyncTime, message.DayPlayTimeInMinutes,
                                                   message.CurrentDate};
    Service<IStorageManager>().SaveData(GetWorld().SingleEntity<C_InterstitialsTag>());
  }

  void CountOne(const CurrentAdsLimitDecrementRequestNetworkMessage&) {
    const int left = Left();
    if (left == FullLimit()) {
      const Engine::DateTime now = GetClock().UtcNow();
      GetWorld().Single<C_AdsLimitRestoreTimerStart>().UTCDateTime = now;
      Send(UpdateAdsLimitRestoreTimerStartNetworkMessage{now});
    }
    SetLeft(std::max(0, left - 1));
  }

  void OnUpdate() override {
    HandleMessages();
    const AdsConfig& config = *GetWorld().Single<C_AdsConfig>().AdsConfig;
    const Engine::TimeSpan elapsed =
        GetClock().UtcNow() - GetWorld().Single<C_AdsLimitRestoreTimerStart>().UTCDateTime;
    if (Left() != FullLimit() && elapsed.Minutes() > config.AdsLimitUpdatePeriodInMinutes) {
      SetLeft(FullLimit());
    }
  }

  int Left() const { return GetWorld().Single<C_AdsCurrentLimit>().Limit; }
  int FullLimit() const { return GetWorld().Single<C_AdsConfig>().AdsConfig->AdsLimit; }

  void SetLeft(int count) {
    GetWorld().Single<C_AdsCurrentLimit>().Limit = count;
    Send(UpdateAvailableAdsCountNetworkMessage{count});
    Service<IStorageManager>().SaveData(GetWorld().SingleEntity<C_AdsTag>());
  }
};

}  // namespace

void AddRewardedAdsLimit(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_Ads>(world);
}

}  // namespace Varnholt::Server
