#include "Configs/Bonuses/BonusConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(ResourceBonusAdditionalData, ItemType);
DESCRIBE(GearBonusAdditionalData, EquipType, GearType, RarityType);
DESCRIBE_FAMILY(IBonusAdditionalData, ResourceBonusAdditionalData, GearBonusAdditionalData);
DESCRIBE(BonusConfig, BonusType, BonusTime, BonusValue, IsPercent, AdditionalData);

}  // namespace Varnholt::Common
