#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/ContentChanges/ContentChanges.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

// Gives the hero back what the workshop has no use for. Returns whether there was anything.
bool TakeUseless(InventorySerializable& stock, const ItemAmounts& used, InventorySerializable& hero) {
  bool isAnything = false;
  for (InventoryItemSerializable<int>& item : stock.StackableItems) {
    if (item.v <= 0 || FindFirst(used, &ItemAmountSerializable::ItemType, item.k)) continue;
    hero.SetStackableItem(item.k, hero.GetStackableItemBy(item.k) + item.v);
    item.v = 0;
    isAnything = true;
  }
  return isAnything;
}

template <class Workshop>
void GiveBackStock(StorageManager& storage, HeroSerializable& hero, std::map<int, Workshop>& workshops,
                   const std::function<ItemAmounts(int id)>& findUsed) {
  for (auto& [id, workshop] : workshops) {
    if (!TakeUseless(workshop.Inventory, findUsed(id), hero.Inventory)) continue;
    storage.Save(workshop);
    storage.Save(hero);
  }
}

}  // namespace

void SettleWorkshops(StorageManager& storage, GameSerializable& save, const GameConfig& config) {
  WorldSerializable& world = save.GameWorld;
  const MapConfig& map = config.GetMapConfig(world.Map.MapName);
  GiveBackStock(storage, world.Hero, world.ConvertersById, [&](int id) {
    const ConverterConfig* const converter = map.GetConverterConfig(id);
    if (!converter) return ItemAmounts();
    return config.GameObjectConfigs.GetConverterTypeConfig(converter->ConverterType).Contract.Requirements;
  });
  GiveBackStock(storage, world.Hero, world.ContractProvidersById, [&](int id) {
    const ContractProviderConfig* const trader =
        FindFirst(map.ContractProviders, &ContractProviderConfig::Id, id);
    return trader ? trader->Contracts.front().Requirements : ItemAmounts();
  });
}

}  // namespace Varnholt::Server
