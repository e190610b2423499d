#include "App/Client/Gears/GearList.h"

#include <algorithm>
#include <tuple>

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Ecs/World.h"
#include "Engine/Text/NameOrder.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

constexpr int MergedCount = 3;

// The rarest gear comes first; of the same rarity, pieces for the same slot stand side by side.
bool IsListedBefore(const GearSlotData& a, const GearSlotData& b) {
  const auto left = std::tie(b.Gear.Rarity, a.EquipType), right = std::tie(a.Gear.Rarity, b.EquipType);
  return left == right ? Engine::ComesBefore(a.Name, b.Name) : left < right;
}

}  // namespace

std::vector<GearSlotData> CollectGears(const Inventory& inventory) {
  const GearsConfig& config = ManagerFactory::Get<ConfigManager>().GetGameConfig().GearsConfig;
  std::vector<GearSlotData> gears;
  for (const auto& [item, counts] : inventory.TieredStackableItems()) {
    const GearConfig* const gear = config.GetGear(static_cast<GearType>(item));
    // The save may hold gear that this version of the game does not know.
    if (!gear) continue;
    const std::string name = ManagerFactory::Get<LocalizationManager>().GetLocalizedItem(gear->NameKey);
    for (const auto& [tier, count] : counts) {
      const auto rarity = static_cast<RarityType>(tier);
      if (rarity < RarityType::Common || rarity > RarityType::Legendary) continue;
      gears.insert(gears.end(), static_cast<size_t>(std::max(count, 0)),
                   {.Gear = {gear->GearType, rarity},
                    .EquipType = gear->EquipType,
                    .Name = name,
                    .CanBeMerged = count >= MergedCount && rarity < RarityType::Legendary});
    }
  }
  std::stable_sort(gears.begin(), gears.end(), IsListedBefore);
  return gears;
}

std::vector<GearSlotData> WithoutEquipment(std::vector<GearSlotData> gears,
                                           const EquipmentInventory& equipment) {
  for (const auto& [slot, worn] : equipment.Items()) {
    const auto found = std::find_if(gears.begin(), gears.end(),
                                    [worn = worn](const GearSlotData& gear) { return gear.Gear == worn; });
    if (found != gears.end()) gears.erase(found);
  }
  return gears;
}

EquipmentInventory& GetHeroEquipment(Engine::World& world) {
  return *world.At<C_EquipmentInventory>(world.SingleEntity<C_HeroTag>()).EquipmentInventory;
}

void FollowGears(Engine::World& world, Engine::Subscriptions& subscriptions,
                 const std::function<void()>& changed) {
  subscriptions += GetHeroInventory(world).OnTieredStackableItemChange.Subscribe(
      [changed](ItemType, int, int) { changed(); });
  subscriptions += GetHeroEquipment(world).OnEquipmentItemsChange.Subscribe(
      [changed](EquipType, const EquippedGear&) { changed(); });
}

}  // namespace Varnholt::Client
