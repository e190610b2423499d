#include "Vocabulary/ItemType.h"

#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common {

using enum ItemType;

// What can be gathered, paid, flown and counted, in the order in which the inventory shows it.
const StaticCaches::ItemSet StaticCaches::ResourceItems{
    Bolt, Ingot, Plank, Sprout, Wood, MineKey, Coraluma, Magentium, Scarletite, Corall_Teaser, Verdelite,
    Starfruit, Pet_Bone, Green_Ore_Teaser, LabKey, Slime, Verdelite_Ingot, Diamond, Amberium, Cage_key,
    Iron, Cactus, StyleToken, PinkOil, Bomb, Mushroom, Ammonite, SpiderWeb, Gold, TeleportOrb, IceCube,
    Grenade, Biomaterial, UncommonChestKey, RareChestKey, EpicChestKey, LegendaryChestKey};

ItemClass ItemClassOf(ItemType type) {
  using namespace StaticCaches;
  if (IsItem(ToolItems, type)) return ItemClass::Tiered;
  if (IsItem(DataItems, type)) return ItemClass::Data;
  if (IsItem(GearItems, type)) return ItemClass::TieredStackable;
  return ItemClass::Stackable;
}

}  // namespace Varnholt::Common
