#pragma once

#include <vector>

#include "Configs/Shop/GearChestsConfig.h"
#include "Vocabulary/EnumTypes.h"

// What a chest of gear may hold. The server draws by these chances, and windows show them.
namespace Varnholt::Common {

struct GearsConfig;
class Inventory;

// The rarities that can come at all, in the order of the list; their weights together are 1. Where the list
// says nothing, all gear is common.
std::vector<RarityWeight> GetRarityChances(const std::vector<RarityWeight>& weights);

// How likely it is, from 0 to 1, that a chest with a gear of this rarity holds this gear. A legendary gear
// comes only once, until the hero has them all.
float GetItemChance(const Inventory& hero, GearType type, RarityType rarity, const GearsConfig& gears);

}  // namespace Varnholt::Common
