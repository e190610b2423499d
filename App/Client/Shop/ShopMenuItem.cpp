#include "App/Client/Shop/ShopMenuItem.h"

#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Shop/ShopWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(ShopMenuItem, .Inherits<MenuItem>());

void ShopMenuItem::OnWorldSet(Engine::World& world) {
  _world = world;
  auto& changes = ManagerFactory::Get<ChangesManager>();
  const auto show = [this] { ShowWhatIsFree(); };
  Subscriptions +=
      changes.SubscribeWithoutInvoke<C_ShopDailyDeals>(world.SingleEntity<C_ShopDailyDeals>(), show);
  Subscriptions +=
      changes.SubscribeWithoutInvoke<C_GearChestState>(world.SingleEntity<C_GearChestState>(), show);
  Subscriptions += GetHeroInventory(world).OnItemChange.Subscribe([this](ItemType type, int) {
    if (type == ItemType::Token || StaticCaches::IsItem(StaticCaches::ChestKeysItems, type)) ShowWhatIsFree();
  });
  Subscriptions += ManagerFactory::Get<UIManager>().Windows.Opened.Subscribe([this](WindowBase* window) {
    if (!dynamic_cast<ShopWindow*>(window)) return;
    ManagerFactory::Get<ClientGameManager>().State.WasShopOpenedAtSession = true;
    ShowWhatIsFree();
  });
  ShowWhatIsFree();
}

void ShopMenuItem::OnClick() {
  ManagerFactory::Get<UIManager>().Windows.Open<ShopWindow>({});
}

void ShopMenuItem::ShowWhatIsFree() {
  const bool isFree = IsSomethingFree();
  SetBadge(isFree);
  SetShaking(isFree);
}

bool ShopMenuItem::IsSomethingFree() {
  const std::string& token =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig.FreeDealsNotificationStartToken;
  if (!HasToken(*_world, token)) return false;
  const Inventory& hero = GetHeroInventory(*_world);
  const StaticCaches::ItemSet& keys = StaticCaches::ChestKeysItems;
  const bool hasKey =
      std::any_of(keys.begin(), keys.end(), [&](ItemType key) { return hero.HasItemAmount(key, 1); });
  if (hasKey || _world->Single<C_GearChestState>().HasReadyFree) return true;
  const std::vector<DailyDealItemContainer>& deals = _world->Single<C_ShopDailyDeals>().ItemContainers;
  return !ManagerFactory::Get<ClientGameManager>().State.WasShopOpenedAtSession &&
         std::any_of(deals.begin(), deals.end(),
                     [](const DailyDealItemContainer& deal) { return deal.IsFreeSlot && !deal.IsBought; });
}

}  // namespace Varnholt::Client
