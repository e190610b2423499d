#include "App/Common/Saves/PlayerSaves.h"

#include "Engine/Records/Record.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

DESCRIBE(StretchesSerializable, k, v);
DESCRIBE_WITH(PlayerSerializable, .DocumentId("ObjectId"), ObjectId, FirstBuildNumber, CurrentMapId, SaveDate,
              Stretches, IdleSince, LacksRecords, LostAfter, UntoldDamage, Account, ContentVersion,
              LastAvailableEntityId, IsTimeRiftInProcess);
DESCRIBE_WITH(HeroSerializable, .DocumentId("ObjectId"), ObjectId, EntityId, Inventory, EquipmentInventory,
              Health);
DESCRIBE_WITH(GameTimeSerializable, .DocumentId("ObjectId"), ObjectId, Time, TimeType, InGameTime, Device);

InventorySerializable DefaultHeroInventory() {
  return {.StackableItems = {{ItemType::HeroLevel, 1}},
          .TieredItems = {{ItemType::Sword, {0}}, {ItemType::Axe, {0}}, {ItemType::Pickaxe, {0}}}};
}

}  // namespace Varnholt::Common
