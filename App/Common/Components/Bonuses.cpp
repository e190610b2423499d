#include "App/Common/Components/Bonuses.h"

#include "Configs/Bonuses/BonusConfig.h"
#include "Configs/Bonuses/BonusType.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(C_BonusData, BonusType, BonusFeatureType, Value);
DESCRIBE(C_BonusAdditionalData, AdditionalData);
DESCRIBE(C_ParentId, ParentId);
DESCRIBE(C_ProducerId, ProducerId);
DESCRIBE(C_DoubleGatherFeature, IsAvailable, IsActive, IsUsedOnce, LastAdsTime);

}  // namespace Varnholt::Common
