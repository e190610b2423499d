#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/QuestMessages.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Saves/PlayerSaves.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Game/CloudSaves/CloudSaveManager.h"
#include "App/Server/Saves/StorageManager.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt {

using namespace Common;

// What a player would be sorry to lose is sent without delay: tools, skins and completed quests.
void CloudSaveManager::SetWorld(Engine::World& world) {
  Reset();
  _world = world;
  // The last world has ended this watch with all others.
  WatchConnection();
  Server::SaveBackups& backups = _services->Storage.Backups();

  const auto onItem = [&backups](ItemType type, const Inventory::Tiers&) {
    if (type == ItemType::Skin || StaticCaches::IsItem(StaticCaches::ToolItems, type)) backups.Request();
  };
  auto& items = world.At<C_Inventory>(world.SingleEntity<C_HeroTag>()).Inventory->TieredItems();
  _worldSubscriptions += items.Added.Subscribe(onItem);
  _worldSubscriptions += items.Replaced.Subscribe([onItem](ItemType type, const Inventory::Tiers& tiers,
                                                           const Inventory::Tiers&) { onItem(type, tiers); });

  const DiContext& services = ServicesOf(world);
  if (const Engine::Entity skins = world.TrySingleEntity<C_SkinsConfig>()) {
    _worldSubscriptions += services.Need<ChangesManager>().SubscribeWithoutInvoke<C_Skins>(
        skins, [&backups] { backups.Request(); });
  }
  _worldSubscriptions += services.Need<ClientMessageDispatcher>().Subscribe<SetQuestStateNetworkMessage>(
      [&backups](const Borrowed<SetQuestStateNetworkMessage>& message) {
        if (message->State == QuestState::Completed) backups.Request();
      });
}

// Without a world nothing is sent, because each new map asks by itself.
void CloudSaveManager::RequestRestoreOfPurchases() {
  if (_world) SendToOtherSide(*_world, RequestRestorePurchasesNetworkMessage{});
}

std::string CloudSaveManager::SaveOwner() const {
  return _services->Storage.LoadPlayerData().Account;
}

}  // namespace Varnholt
