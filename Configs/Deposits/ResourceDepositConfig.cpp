#include "Configs/Deposits/ResourceDepositConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(ResourceDepositTypeConfig, Type, ToolType, MinToolLevel, ResourceType, MaxAmount, MaxHealth,
         RespawnTime, NonRecoverable, ColliderData, AlwaysHasCollider, NeedUseIdleAnimation);
DESCRIBE_WITH(ResourceDepositConfig, .Inherits<PlacementConfig>(), Id, Type);

}  // namespace Varnholt::Common
