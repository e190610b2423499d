/*
 * Works out the odds for a chest of gear in two steps: first the rarity, by weights scaled to a
 * sum of 1, then the gear within that rarity, evenly among those that can come.
 */
#include "App/Common/Shop/GearChances.h"

#include <algorithm>

#include "App/Common/Items/Inventory.h"
#include "Configs/Gears/GearsConfig.h"

namespace Varnholt::Common {

std::vector<RarityWeight> GetRarityChances(const std::vector<RarityWeight>& weights) {
  std::vector<RarityWeight> chances = weights;
  std::erase_if(chances, [](const RarityWeight& weight) { return weight.Weight <= 0; });
  if (chances.empty()) return {{RarityType::Common, 1}};
  float sum = 0;
  for (const RarityWeight& chance : chances) sum += chance.Weight;
  // Weights of 6, 0 and 2 leave two chances, 0.75 and 0.25.
  for (RarityWeight& chance : chances) chance.Weight /= sum;
  return chances;
}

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
  // Has to come before the division below, which would be by 0.
  if (owned >= count) return 1 / count;
  // With 10 gears and 4 of them owned, each of the other 6 gets 1/6.
  return isOwned(type) ? 0 : 1 / (count - owned);
}

}  // namespace Varnholt::Common
