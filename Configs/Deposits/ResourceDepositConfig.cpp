#include "Configs/Deposits/ResourceDepositConfig.h"

#include "Configs/Deposits/ResourceDepositType.h"
#include "Engine/Records/Record.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

DESCRIBE(ResourceDepositTypeConfig, Type, ToolType, MinToolLevel, ResourceType, MaxAmount, MaxHealth,
         RespawnTime, NonRecoverable, ColliderData, AlwaysHasCollider, NeedUseIdleAnimation);
DESCRIBE_WITH(ResourceDepositConfig, .Inherits<PlacementConfig>(), Id, Type);

}  // namespace Varnholt::Common
