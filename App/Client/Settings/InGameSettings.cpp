/*
 * Describes the switches as a record, whose name forms the storage key.
 */
#include "App/Client/Settings/InGameSettings.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Client {

DESCRIBE(InGameSettings, IsMusicEnable, IsSoundsEnable, IsVibrationEnable);

}  // namespace Varnholt::Client
