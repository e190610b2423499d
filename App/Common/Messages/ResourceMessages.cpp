/*
 * Lists the fields of the messages about deposits and resources for writing and reading them as
 * bytes.
 */
#include "App/Common/Messages/ResourceMessages.h"

#include "Engine/Records/Record.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

DESCRIBE(GatherDepositRequestNetworkMessage, ItemAmount, DepositEntityId);
DESCRIBE(DepositHealthPointChangedNetworkMessage, EntityId, HealthPoints, PartialDamage,
         RemainingResourceAmount);
DESCRIBE(GiveResourcesFromObjectNetworkMessage, Resources, ObjectFullIdTag);
DESCRIBE(RequestResourcePurchaseNetworkMessage, EntityId, IsUseHardCurrency, Source, PromisedByAd);
// Repeats the object, the way of paying and the source from the request, but not the promised
// amount; what was really bought follows in the last two fields.
DESCRIBE(ResponseResourcesPurchaseNetworkMessage, EntityId, IsUseHardCurrency, Source, PurchasedResource,
         Amount);

}  // namespace Varnholt::Common
