#pragma once

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

// The numbers are those of the items.
DESCRIBED_ENUM(GearType, None = 0, CoffeeShot = 49, Gum = 50, AxemanInjector = 51, MinerInjector = 52,
               Steroid = 53, Sedative = 54, F24 = 55, X56 = 56, S22 = 57, R100 = 58, EarthsSoil = 59,
               RitualKnife = 60, FiniteStone = 61, SuperMagnet = 62, PotatoChips = 67, ProteinBar = 68);

}  // namespace Varnholt::Common
