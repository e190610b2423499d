#pragma once

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

// The bonuses of the time rift, bought tier by tier. Saves hold the names.
DESCRIBED_ENUM(TieredBonusType, TimeRiftHP = 0, TimeRiftDoubleGatherTime = 1,
               TimeRiftAdvertisingChestValue = 2, TimeRiftGatherSpeed = 3, TimeRiftMoveSpeed = 4);

}  // namespace Varnholt::Common
