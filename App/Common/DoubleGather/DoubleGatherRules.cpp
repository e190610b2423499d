#include "App/Common/DoubleGather/DoubleGatherRules.h"

#include "App/Common/Components/Bonuses.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {

const DoubleGatherFeatureConfig& GetDoubleGatherConfig(Engine::World& world) {
  return ServicesOf(world).Need<ConfigManager>().GetGameConfig().FeaturesConfig.DoubleGatherFeatureConfig;
}

Engine::DateTime GetDoubleGatherAdsTime(Engine::World& world) {
  const Engine::DateTime last = world.Single<C_DoubleGatherFeature>().LastAdsTime;
  const Engine::DateTime next = last.AddSeconds(GetDoubleGatherConfig(world).DoubleGatherAdsDelayInSec);
  return next > world.GetClock().UtcNow() ? next : Engine::DateTime();
}

}  // namespace Varnholt::Common
