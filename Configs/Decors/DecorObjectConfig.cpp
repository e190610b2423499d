#include "Configs/Decors/DecorObjectConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(DecorObjectConfig, .Inherits<PlacementConfig>(), Scale, Type);

}  // namespace Varnholt::Common
