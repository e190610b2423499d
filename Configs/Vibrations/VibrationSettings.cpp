#include "Configs/Vibrations/VibrationSettings.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(VibrationPlacementSettings, Placement, VibrationType, IntervalBetweenVibrationInSeconds);
DESCRIBE(VibrationSettings, IsAvailable, VibrationPlacementSettings, DefaultVibrationType);

}  // namespace Varnholt::Common
