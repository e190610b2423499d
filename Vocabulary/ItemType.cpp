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

const ItemTraits& TraitsOf(ItemType type) {
  using namespace StaticCaches;
  static const ItemTraits counted, gear{.Class = ItemClass::TieredStackable};
  static const ItemTraits tool{.Class = ItemClass::Tiered, .HasCount = false, .IsHadOnce = true};
  static const ItemTraits data{.Class = ItemClass::Data, .HasCount = false, .IsHadOnce = true};
  static const ItemTraits bonus{.HasCount = false};
  static const ItemTraits condition{.IsGift = false};
  switch (type) {
    case BonusFeature: return bonus;
    case None:
    case HexUnlocked:
    case LockableObjectUnlocked:
    case Teleport:
    case Damage: return condition;
    default: break;
  }
  if (IsItem(ToolItems, type)) return tool;
  if (IsItem(DataItems, type)) return data;
  return IsItem(GearItems, type) ? gear : counted;
}

}  // namespace Varnholt::Common
