#include "Configs/Deposits/ResourceDepositConfig.h"

#include "Configs/Deposits/ResourceDepositType.h"
#include "Engine/Records/Record.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

DESCRIBE_WITH(ResourceDepositTypeConfig, .MoreThan("MaxAmount", 0).MoreThan("MaxHealth", 0), Type, ToolType,
              MinToolLevel, ResourceType, MaxAmount, MaxHealth, RespawnTime, NonRecoverable, ColliderData,
              AlwaysHasCollider, NeedUseIdleAnimation);
DESCRIBE_WITH(ResourceDepositConfig, .Inherits<PlacementConfig>(), Id, Type);

}  // namespace Varnholt::Common
