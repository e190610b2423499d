#pragma once

#include "Configs/Gears/GearType.h"
#include "Configs/Items/RarityType.h"

namespace Varnholt::Common {

class Inventory;
struct GearsConfig;

// From 0 to 1: that this gear is the one in a chest that holds a gear of the rarity. A legendary gear comes
// only once, until the hero has them all.
float GetItemChance(const Inventory& hero, GearType type, RarityType rarity, const GearsConfig& gears);

}  // namespace Varnholt::Common
