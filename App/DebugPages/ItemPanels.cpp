#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/DebugPages/DebugCheats.h"
#include "App/DebugPages/DebugPages.h"
#include "Configs/GameConfig.h"
#include "Configs/Gears/GearType.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {

using namespace Common;

namespace {

// These items have inputs of their own, or are no resources that one could use.
const std::vector<ItemType> ExcludedResources = {
    ItemType::HardCurrency,     ItemType::Experience, ItemType::HeroLevel, ItemType::Pet_Bone,
    ItemType::Green_Ore_Teaser, ItemType::Fuel,       ItemType::RiftShard};

std::function<void(const std::string&)> Give(ItemType type) {
  return WithNumber([type](int amount) { GiveResources({type, amount}); });
}

void AddCurrencies(const KW::DebugElementsHandler& page) {
  page.AddPanelVertical("currency")
      .SetFolded(true)
      .AddInputButton("Hard currency", Give(ItemType::HardCurrency), "100")
      .AddInputButton("Fuel", Give(ItemType::Fuel), "100")
      .AddInputButton("Rift Shard", Give(ItemType::RiftShard), "100");
}

void TakeAll(Engine::World& server) {
  for (const auto& [type, count] : GetHeroInventory(server).StackableItems().Items()) {
    const bool isExcluded = std::ranges::find(ExcludedResources, type) != ExcludedResources.end();
    if (count != 0 && !isExcluded) GiveResources({type, -count});
  }
}

void AddResources(const KW::DebugElementsHandler& page) {
  const std::vector<ItemType> resources = GetCheatResources(ExcludedResources);
  const KW::DebugElementsHandler panel = page.AddPanelVertical("resources").SetFolded(true);
  panel
      .AddInputButton("Add all resources", WithNumber([resources](int amount) {
                        for (const ItemType type : resources) GiveResources({type, amount});
                      }),
                      "10000")
      .AddButton("Reset all", OnServer(TakeAll));
  for (const ItemType type : resources) panel.AddInputButton(Engine::EnumName(type), Give(type), "100");
}

// Does nothing for a number that no rarity has.
std::function<void(const std::string&)> GiveGears(std::vector<GearType> gears) {
  return WithNumber([gears = std::move(gears)](int rarity) {
    const auto& rarities = Engine::NamesOf<RarityType>().Members();
    if (std::ranges::none_of(rarities, [&](const auto& known) { return known.Value == rarity; })) return;
    for (const GearType gear : gears) GiveResources({static_cast<ItemType>(gear), 1, rarity});
  });
}

void AddGears(const KW::DebugElementsHandler& page) {
  const GearsConfig& config = ManagerFactory::Get<ConfigManager>().GetGameConfig().GearsConfig;
  std::vector<GearType> all;
  for (const GearConfig& gear : config.Gears) all.push_back(gear.GearType);
  const KW::DebugElementsHandler panel = page.AddPanelVertical("gears").SetFolded(true);
  panel.AddInfo("Rarity: Common-0, Uncommon-1, Rare-2, Epic-3, Legendary-4")
      .AddInputButton("Add all gears", GiveGears(all), "0");
  for (const GearType gear : all) panel.AddInputButton(Engine::EnumName(gear), GiveGears({gear}), "1");
}

}  // namespace

void AddItemPanels(const KW::DebugElementsHandler& page) {
  AddCurrencies(page);
  AddResources(page);
  AddGears(page);
}

}  // namespace Varnholt
