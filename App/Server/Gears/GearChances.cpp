#include "App/Server/Gears/GearChances.h"

#include <algorithm>

#include "App/Common/Items/Inventory.h"
#include "Configs/Gears/GearsConfig.h"

namespace Varnholt::Server {

using namespace Common;

float GetItemChance(const Inventory& hero, GearType type, RarityType rarity, const GearsConfig& gears) {
  const auto count = static_cast<float>(gears.Gears.size());
  if (rarity != RarityType::Legendary) return 1 / count;
  // A gear's item has the same number.
  const auto isOwned = [&hero](GearType gear) {
    return hero.GetTieredStackableItemAmount(static_cast<ItemType>(gear),
                                             static_cast<int>(RarityType::Legendary)) > 0;
  };
  const auto owned =
      static_cast<float>(std::count_if(gears.Gears.begin(), gears.Gears.end(),
                                       [&](const GearConfig& gear) { return isOwned(gear.GearType); }));
  if (owned >= count) return 1 / count;
  return isOwned(type) ? 0 : 1 / (count - owned);
}

}  // namespace Varnholt::Server
