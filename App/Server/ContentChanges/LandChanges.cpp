#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/ContentChanges/ContentChanges.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

void OpenFreeLand(StorageManager& storage, WorldSerializable& world, const MapConfig& map) {
  for (const HexConfig& config : map.HexField) {
    const auto saved = world.HexesByHexId.find(config.Coords.ToId());
    if (config.IsLocked() || saved == world.HexesByHexId.end() || saved->second.IsUnlocked) continue;
    HexSerializable& hex = saved->second;
    hex.IsUnlocked = true;
    hex.IsShown |= config.IsShown();
    storage.Save(hex);
  }
}

// What is for sale, by the number that its platform knows.
std::map<int, const LockableConfig*> FindWhatIsForSale(const WorldSerializable& world, const MapConfig& map) {
  std::map<int, const LockableConfig*> forSale;
  const auto add = [&](const LockableConfig& config, const auto* saved) {
    if (saved && !saved->IsUnlocked) forSale.emplace(saved->EntityId, &config);
  };
  for (const HexConfig& hex : map.HexField) add(hex, FindIn(world.HexesByHexId, hex.Coords.ToId()));
  for (const LockableObjectConfig& object : map.LockableObjects) {
    const LockableObjectSerializable* const saved = FindIn(world.LockableObjectsById, object.FullIdTag.Id);
    add(object, saved && saved->IsTurnedOn ? saved : nullptr);
  }
  for (const TeleportConfig& teleport : map.Teleports)
    add(teleport, FindIn(world.TeleportById, teleport.FullIdTag.Id));
  return forSale;
}

// Gives the hero back what the price no longer asks for. Returns whether there was anything.
bool TakeSurplus(InventorySerializable& platform, const ItemAmounts& price, InventorySerializable& hero) {
  bool isAnything = false;
  for (InventoryItemSerializable<int>& paid : platform.StackableItems) {
    const ItemAmountSerializable* const asked = FindFirst(price, &ItemAmountSerializable::ItemType, paid.k);
    const int surplus = paid.v - (asked ? asked->Amount : 0);
    if (surplus <= 0) continue;
    isAnything = true;
    paid.v -= surplus;
    hero.SetStackableItem(paid.k, hero.GetStackableItemBy(paid.k) + surplus);
  }
  return isAnything;
}

void GiveBackPayments(StorageManager& storage, WorldSerializable& world, const MapConfig& map) {
  const std::map<int, const LockableConfig*> forSale = FindWhatIsForSale(world, map);
  for (auto platform = world.UnlockersByEntityId.begin(); platform != world.UnlockersByEntityId.end();) {
    UnlockerSerializable& paid = platform->second;
    const auto lockable = forSale.find(paid.LockableEntityId);
    const bool isForSale = lockable != forSale.end();
    if (TakeSurplus(paid.Inventory, isForSale ? lockable->second->UnlockPrice : ItemAmounts(),
                    world.Hero.Inventory)) {
      storage.Save(paid);
      storage.Save(world.Hero);
    }
    if (isForSale) {
      ++platform;
    } else {
      storage.Delete<UnlockerSerializable>(paid.ObjectId);
      platform = world.UnlockersByEntityId.erase(platform);
    }
  }
}

}  // namespace

void SettleLand(StorageManager& storage, GameSerializable& save, const GameConfig& config) {
  const MapConfig& map = config.GetMapConfig(save.GameWorld.Map.MapName);
  OpenFreeLand(storage, save.GameWorld, map);
  GiveBackPayments(storage, save.GameWorld, map);
}

}  // namespace Varnholt::Server
