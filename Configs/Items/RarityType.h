/*
 * Numbers the rarities from 0 without gaps, from common to legendary.
 */
#pragma once

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

DESCRIBED_ENUM(RarityType, Common = 0, Uncommon = 1, Rare = 2, Epic = 3, Legendary = 4);

}  // namespace Varnholt::Common
