#include "App/Common/Components/Map.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(C_PreviousMapId, MapId);

}  // namespace Varnholt::Common
