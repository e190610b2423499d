#pragma once

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

// Where the hero wears a gear.
DESCRIBED_ENUM(EquipType, NeuralImplant = 1, Artifact = 2, Booster = 3, Snack = 4);

}  // namespace Varnholt::Common
