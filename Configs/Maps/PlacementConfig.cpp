#include "Configs/Maps/PlacementConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(PlacementConfig, Coords, Offset, Angle);

}  // namespace Varnholt::Common
