#include "App/Common/Messages/GearMessages.h"

#include "Configs/Gears/GearType.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(GearMergeRequestNetworkMessage, GearType, RarityType);
DESCRIBE(GearMergeSuccessNetworkMessage, GearType, SourceRarityType);
DESCRIBE(DismantleGearRequestNetworkMessage, GearType, Rarity, IsEquipSlot);
DESCRIBE(NewGearsAvailableStatusNetworkMessage, NewGearsAvailableStatus);
DESCRIBE(PutOnEquipmentRequestNetworkMessage, EquipType, GearType, RarityType);
DESCRIBE(TakeOffEquipmentRequestNetworkMessage, EquipType);
DESCRIBE(EquipmentIsEquippedNetworkMessage, EquipType, GearType, RarityType);
DESCRIBE(EquipmentIsUnequippedNetworkMessage, EquipType);

}  // namespace Varnholt::Common
