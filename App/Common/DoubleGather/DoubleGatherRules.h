#pragma once

#include "Engine/Core/DateTime.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

struct DoubleGatherFeatureConfig;

const DoubleGatherFeatureConfig& GetDoubleGatherConfig(Engine::World& world);
// From when on an ad starts double gathering again, in UTC. Unset when nothing stands in the way.
Engine::DateTime GetDoubleGatherAdsTime(Engine::World& world);

}  // namespace Varnholt::Common
