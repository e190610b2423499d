#include "App/Server/Gears/GearManager.h"

#include <algorithm>

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/GearMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/DiContext.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Server {

using namespace Common;

void GearManager::SetWorld(Engine::World& world) {
  _world = world;
  _changes = GetHeroInventory(world).OnTieredStackableItemChange.Subscribe(
      [this](ItemType type, int /*count*/, int tier) {
        if (!StaticCaches::IsItem(StaticCaches::GearItems, type)) return;
        OnGearChange({static_cast<GearType>(type), static_cast<RarityType>(tier)});
      });
}

void GearManager::Reset() {
  _changes = {};
  _world = nullptr;
}

void GearManager::OnGearChange(EquippedGear gear) {
  const auto expected = std::find(_notificationIgnoreGears.begin(), _notificationIgnoreGears.end(), gear);
  if (expected != _notificationIgnoreGears.end()) {
    _notificationIgnoreGears.erase(expected);
    return;
  }
  SetNewGearsAvailable(true);
  SendToOtherSide(*_world, NewGearsAvailableStatusNetworkMessage{true});
}

void GearManager::SetNewGearsAvailable(bool areAvailable) {
  const Engine::Entity general = _world->SingleEntity<C_GearGeneralTag>();
  _world->Enable<C_NewGearsAvailable>(general, areAvailable);
  ServicesOf(*_world).Need<IStorageManager>().SaveData(general);
}

}  // namespace Varnholt::Server
