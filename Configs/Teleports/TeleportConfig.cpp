#include "Configs/Teleports/TeleportConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(TeleportTypeConfig, Type, Colliders, InteractablePanelConfig, UnlockerConfig);
DESCRIBE_WITH(TeleportConfig, .Inherits<LockableConfig>(), Type, TargetSpawnPoint);

}  // namespace Varnholt::Common
