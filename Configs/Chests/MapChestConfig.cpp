#include "Configs/Chests/MapChestConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(MapChestConfig, .Inherits<PlacementConfig>(), FullIdTag, HexShowRequirements, Reward,
              IsRepeatable, CooldownInSeconds);

}  // namespace Varnholt::Common
