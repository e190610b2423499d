#pragma once

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

// Everything that can be owned, and the conditions that look like something owned. Saves hold the numbers.
DESCRIBED_ENUM(ItemType, None = 0, Wood = 1, Coraluma = 2, Corall_Teaser = 3, Scarletite = 4, Magentium = 5,
               Verdelite = 6, Ingot = 7, Plank = 8, HeroLevel = 9, HexUnlocked = 10, Damage = 11, Sword = 12,
               Axe = 13, Pickaxe = 14, MineKey = 15, Bolt = 16, Sprout = 17, Experience = 18, Token = 19,
               Starfruit = 20, Pet_Bone = 21, Green_Ore_Teaser = 22, LockableObjectUnlocked = 23,
               Verdelite_Ingot = 24, LabKey = 25, Slime = 26, Diamond = 27, Amberium = 28, Cage_key = 29,
               BonusFeature = 30, HardCurrency = 31, Iron = 32, Cactus = 33, StyleToken = 34, Skin = 35,
               PinkOil = 36, Bomb = 37, Teleport = 38, Mushroom = 39, Ammonite = 40, SpiderWeb = 41,
               Fuel = 42, Gold = 43, RiftShard = 44, TeleportOrb = 45, IceCube = 46, Grenade = 47,
               Biomaterial = 48, CoffeeShot = 49, Gum = 50, AxemanInjector = 51, MinerInjector = 52,
               Steroid = 53, Sedative = 54, F24 = 55, X56 = 56, S22 = 57, R100 = 58, EarthsSoil = 59,
               RitualKnife = 60, FiniteStone = 61, SuperMagnet = 62, UncommonChestKey = 63, RareChestKey = 64,
               EpicChestKey = 65, LegendaryChestKey = 66, PotatoChips = 67, ProteinBar = 68, Skipit = 69);

// How an inventory keeps an item, and what the numbers of an ItemAmount mean for it.
enum class ItemClass {
  // One count.
  Stackable,
  // The tiers obtained, in order; the amount is a tier.
  Tiered,
  // A count for each tier; the data is the tier.
  TieredStackable,
  // A list of values; the amount is the value itself.
  Data,
};

// What rules, windows and checks have to know of an item before they give, ask for or show it.
struct ItemTraits {
  ItemClass Class = ItemClass::Stackable;
  // Otherwise the amount or the data say which one it is, and there is no number to show.
  bool HasCount = true;
  // Who has it gains nothing by another one, so no gift that comes again and again may be one.
  bool IsHadOnce = false;
  // Otherwise it is a condition, which only looks like something that somebody could be given.
  bool IsGift = true;
};
const ItemTraits& TraitsOf(ItemType type);

inline ItemClass ItemClassOf(ItemType type) {
  return TraitsOf(type).Class;
}
inline bool HasCount(ItemType type) {
  return TraitsOf(type).HasCount;
}

}  // namespace Varnholt::Common
