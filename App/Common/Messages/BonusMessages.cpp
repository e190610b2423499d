#include "App/Common/Messages/BonusMessages.h"

#include "Configs/Bonuses/BonusConfig.h"
#include "Configs/Bonuses/BonusType.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(AddBonusRequestNetworkMessage, BonusType, BonusFeatureType, Value, DurationInSeconds,
         ProducerEntityId, IsSavable);
DESCRIBE(RemoveAllBonusesForProducerRequestNetworkMessage, BonusType, ProducerEntityId);
DESCRIBE(ActivateBonusNetworkMessage, BonusId, ParentId, BonusType, BonusFeatureType, Value, TargetTime,
         ProducerId, BonusAdditionalData);
DESCRIBE(BonusUpdateDataNetworkMessage, BonusId, TargetTime);
DESCRIBE(DeactivateBonusNetworkMessage, BonusId, BonusData);
DESCRIBE(EnableDoubleGatherNetworkMessage);
DESCRIBE(DoubleGatherRequestNetworkMessage, PurchaseType);
DESCRIBE(ActivateDoubleGatherNetworkMessage, PurchaseType);

}  // namespace Varnholt::Common
