#include "App/Common/Components/Ads.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/WorldCreation/CompositionSteps.h"
#include "App/Common/WorldCreation/EntityBuilder.h"
#include "App/Common/WorldCreation/MapEntityGeneratorParameters.h"
#include "Configs/Checks/LimitsCheck.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Common {
namespace {

// The client counts down until ads can be watched again.
void AddCooldown(EntityBuilder& ads, Engine::DateTime periodStart, float periodInMinutes) {
  const Engine::DateTime now = ads.GetWorld().GetClock().UtcNow();
  const Engine::DateTime end = periodStart + Engine::TimeSpan::FromMinutes(periodInMinutes);
  const auto left = static_cast<float>((end - now).Seconds());
  if (left > 0) {
    ads.Add(C_Cooldown{.StartTime = now, .DurationInSeconds = left, .TimeLeftInSeconds = left});
  } else {
    ads.AddOff(C_Cooldown{.State = ProcessState::JustFinished});
  }
}

void CompositeRewardedAds(const MapEntityGeneratorParameters& parameters) {
  const AdsSerializable& saved = parameters.GameSerializable.Ads;
  const AdsConfig& config = parameters.GameConfig.AdsConfig;
  const bool isNew = !saved.ObjectId.IsSet();
  const Engine::DateTime periodStart =
      isNew ? parameters.World.GetClock().UtcNow() : saved.AdsLimitRestoreTimerStart;
  EntityBuilder ads(parameters.World, "Ads");
  ads.AddObjectId(saved.ObjectId);
  ads.Add(C_AdsTag{}, C_AdsConfig{&config},
          C_AdsCurrentLimit{isNew ? config.AdsLimit : saved.CurrentAdsLimit},
          C_AdsLimitRestoreTimerStart{periodStart});
  ads.AddOff(C_BannerAdData{});
  if (!parameters.StorageManager) {
    AddCooldown(ads, periodStart, config.AdsLimitUpdatePeriodInMinutes);
  } else if (isNew) {
    parameters.StorageManager->SaveData(ads);
  }
}

// Settings that came from afar are remembered for starts without a connection. Otherwise the design data
// hold, with what may still come from afar during play.
std::shared_ptr<const InterstitialsConfig> FindInterstitialsConfig(
    const MapEntityGeneratorParameters& parameters) {
  const InterstitialsConfig& config = parameters.GameConfig.InterstitialsConfig;
  const InterstitialSerializable& saved = parameters.GameSerializable.InterstitialSerializable;
  if (config.WasChanged || !saved.IsFromAfar || !FindBrokenLimits(saved).empty())
    return {std::shared_ptr<void>(), &config};
  const auto remembered = std::make_shared<InterstitialsConfig>(config);
  remembered->SessionNumber = saved.SessionNumber;
  remembered->InterstitialDynamicPartConfigsList = saved.InterstitialDynamicPartConfigsList;
  remembered->WasChanged = true;
  return remembered;
}

void CompositeInterstitials(const MapEntityGeneratorParameters& parameters) {
  const InterstitialSerializable& saved = parameters.GameSerializable.InterstitialSerializable;
  const Engine::Clock& clock = parameters.World.GetClock();
  const std::shared_ptr<const InterstitialsConfig> config = FindInterstitialsConfig(parameters);
  EntityBuilder ads(parameters.World, "Interstitials");
  ads.AddObjectId(saved.ObjectId);
  ads.Add(C_InterstitialsTag{}, C_InterstitialConfig{config}, C_InterstitialShownTimes{},
          C_InterstitialTimeData{.DayPlayTimeInMinutes = saved.DayPlayTimeInMinutes,
                                 .CurrentDate = clock.ToLocal(saved.CurrentDate)});
  ads.AddOff(C_InterstitialsTimer{clock.UtcNow()}, C_InterstitialPlayTag{}, C_Pause{});
  if (parameters.StorageManager && config->WasChanged) parameters.StorageManager->SaveData(ads);
}

}  // namespace

void CompositeAds(const MapEntityGeneratorParameters& parameters) {
  CompositeRewardedAds(parameters);
  CompositeInterstitials(parameters);
}

}  // namespace Varnholt::Common
