#pragma once

#include "Configs/Gears/GearType.h"
#include "Configs/Items/RarityType.h"

namespace Varnholt::Common {
struct GearsConfig;
class Inventory;
}  // namespace Varnholt::Common

namespace Varnholt::Server {

// From 0 to 1: that this gear is the one in a chest that holds a gear of the rarity. A legendary gear comes
// only once, until the hero has them all.
float GetItemChance(const Common::Inventory& hero, Common::GearType type, Common::RarityType rarity,
                    const Common::GearsConfig& gears);

}  // namespace Varnholt::Server
