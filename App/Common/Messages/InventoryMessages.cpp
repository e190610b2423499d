#include "App/Common/Messages/InventoryMessages.h"

#include "Engine/Records/Record.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

DESCRIBE(SetInventoryValueNetworkMessage, EntityId, ItemType, Amount);
DESCRIBE(SetInventoryItemTiersNetworkMessage, EntityId, ItemType, Tiers);
DESCRIBE(SetInventoryTieredStackableItemNetworkMessage, EntityId, ItemType, Tier, Amount);
DESCRIBE(SetInventoryDataItemNetworkMessage, EntityId, ItemType, Datas);
DESCRIBE(TransactionRequestNetworkMessage, ItemAmount, SourceEntityId, TargetEntityId);
DESCRIBE(LockableTransactionRequestNetworkMessage, ItemAmount, SourceEntityId, TargetEntityId);

}  // namespace Varnholt::Common
