#pragma once

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

// What granted a bonus. Together with the kind and the owner it tells which bonus is meant.
DESCRIBED_ENUM(BonusFeatureType, None = 0, DoubleGather = 1, Skin = 2, ObstacleInteraction = 3, Raid = 4,
               TimeRift = 5, Respawn = 6, Equipment = 7);

}  // namespace Varnholt::Common
