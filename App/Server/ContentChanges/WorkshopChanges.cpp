#include <algorithm>

#include "App/Common/Contracts/ContractRules.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/ContentChanges/ContentChanges.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

// Gives the hero back what the workshop has no use for, also what is too little for one more order. Returns
// whether there was anything.
bool TakeUseless(InventorySerializable& stock, const ContractConfig& contract, InventorySerializable& hero) {
  const int orders = CountAffordableContracts(contract, *DeserializeInventory(stock));
  const std::vector<ItemAmount> used = GetContractCost(contract, orders);
  bool isAnything = false;
  for (InventoryItemSerializable<int>& item : stock.StackableItems) {
    const ItemAmount* const use = FindFirst(used, &ItemAmount::ItemType, item.k);
    const int surplus = item.v - (use ? use->Amount : 0);
    if (surplus <= 0) continue;
    hero.SetStackableItem(item.k, hero.GetStackableItemBy(item.k) + surplus);
    item.v -= surplus;
    isAnything = true;
  }
  return isAnything;
}

template <class Workshop>
void GiveBackStock(StorageManager& storage, HeroSerializable& hero, std::map<int, Workshop>& workshops,
                   const std::function<ContractConfig(int id)>& findContract) {
  for (auto& [id, workshop] : workshops) {
    if (!TakeUseless(workshop.Inventory, findContract(id), hero.Inventory)) continue;
    storage.Save(workshop);
    storage.Save(hero);
  }
}

// What lies on platforms or in workshops of maps that are no more.
template <class Record>
void GiveBackLeftovers(StorageManager& storage, HeroSerializable& hero, const GameConfig& config) {
  for (Record& record : storage.LoadAll<Record>()) {
    const bool isThere =
        std::ranges::any_of(config.MapConfigs, [&](const auto& map) { return map->Id == record.MapId; });
    if (isThere || !TakeUseless(record.Inventory, {}, hero.Inventory)) continue;
    storage.Save(record);
    storage.Save(hero);
  }
}

}  // namespace

void SettleWorkshops(StorageManager& storage, GameSerializable& save, const GameConfig& config) {
  WorldSerializable& world = save.GameWorld;
  const MapConfig& map = config.GetMapConfig(world.Map.MapName);
  GiveBackStock(storage, world.Hero, world.ConvertersById, [&](int id) {
    const ConverterConfig* const converter = map.GetConverterConfig(id);
    if (!converter) return ContractConfig();
    return converter->ContractFor(config.GameObjectConfigs.GetConverterTypeConfig(converter->ConverterType));
  });
  GiveBackStock(storage, world.Hero, world.ContractProvidersById, [&](int id) {
    const ContractProviderConfig* const trader =
        FindFirst(map.ContractProviders, &ContractProviderConfig::Id, id);
    return trader ? trader->Contracts.front() : ContractConfig();
  });
  GiveBackLeftovers<UnlockerSerializable>(storage, world.Hero, config);
  GiveBackLeftovers<ConverterSerializable>(storage, world.Hero, config);
  GiveBackLeftovers<ContractProviderSerializable>(storage, world.Hero, config);
}

}  // namespace Varnholt::Server
