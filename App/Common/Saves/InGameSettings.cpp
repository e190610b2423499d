#include "App/Common/Saves/InGameSettings.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(InGameSettings, IsMusicEnable, IsSoundsEnable, IsVibrationEnable);

}  // namespace Varnholt::Common
