/*
 * Builds the constant item groups at program start and answers membership questions about them by
 * linear search. The vectors fill in top to bottom, so a static initializer in another source file
 * may still find them empty.
 */
#include "Vocabulary/StaticCaches.h"
#include "Vocabulary/ItemType.h"

#include <algorithm>

namespace Varnholt::Common {
namespace StaticCaches {
namespace {

// Appends in argument order and keeps duplicates.
ItemSet Join(std::initializer_list<const ItemSet*> sets) {
  ItemSet all;
  for (const ItemSet* set : sets) all.insert(all.end(), set->begin(), set->end());
  return all;
}

}  // namespace

using enum ItemType;

const ItemSet CurrencyItems{HardCurrency, Skipit};
const ItemSet DoubleGatherExceptionsItems{Cage_key,   Pet_Bone,  LabKey,     MineKey,
                                          StyleToken, RiftShard, TeleportOrb};
const ItemSet SnackGearItems{PotatoChips, Gum, CoffeeShot, ProteinBar};
const ItemSet NeuralImplantGearItems{F24, X56, S22, R100};
const ItemSet ArtifactGearItems{FiniteStone, RitualKnife, SuperMagnet, EarthsSoil};
const ItemSet BoosterGearItems{AxemanInjector, MinerInjector, Steroid, Sedative};
// Must stay below its four sources: Join copies their contents right here, 4 + 4 + 4 + 4 = 16
// entries, and a set defined later would still be empty.
const ItemSet GearItems =
    Join({&SnackGearItems, &NeuralImplantGearItems, &ArtifactGearItems, &BoosterGearItems});
const ItemSet ChestKeysItems{LegendaryChestKey, EpicChestKey, RareChestKey, UncommonChestKey};
const ItemSet ToolItems{Sword, Axe, Pickaxe};
const ItemSet DataItems{Token, Skin};

bool IsItem(const ItemSet& set, ItemType type) {
  return std::find(set.begin(), set.end(), type) != set.end();
}

}  // namespace StaticCaches

}  // namespace Varnholt::Common
