#pragma once

#include <vector>

#include "Configs/Items/RarityType.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class World;
}
namespace Varnholt::Common {
class Inventory;
struct GearsConfig;
struct RarityWeight;
}  // namespace Varnholt::Common

namespace Varnholt::Server {

// `chance` lies between 0 and 1 and is spread over the weights.
Common::RarityType DrawRarity(const std::vector<Common::RarityWeight>& weights, float chance);
Common::GearType DrawGear(const Common::GearsConfig& gears, const Common::Inventory& hero,
                          Common::RarityType rarity, float chance);

// Opens chests of gear for a key, for hard currency, or once in a while for nothing.
void AddGearChestShop(Engine::World& world);

}  // namespace Varnholt::Server
