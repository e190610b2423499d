#include "App/Client/Shop/ShopMenuItem.h"

#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Shop/ShopWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(ShopMenuItem, .Inherits<MenuItem>(), _keyBadge, _keyIcon);

void ShopMenuItem::OnWorldSet(Engine::World& world) {
  _world = world;
  auto& changes = ManagerFactory::Get<ChangesManager>();
  const auto show = [this] { ShowWhatWaits(); };
  Subscriptions +=
      changes.SubscribeWithoutInvoke<C_ShopDailyDeals>(world.SingleEntity<C_ShopDailyDeals>(), show);
  Subscriptions +=
      changes.SubscribeWithoutInvoke<C_GearChestState>(world.SingleEntity<C_GearChestState>(), show);
  Subscriptions += GetHeroInventory(world).OnItemChange.Subscribe([this](ItemType type, int) {
    if (type == ItemType::Token || StaticCaches::IsItem(StaticCaches::ChestKeysItems, type)) ShowWhatWaits();
  });
  Subscriptions += ManagerFactory::Get<UIManager>().Windows.Opened.Subscribe([this](WindowBase* window) {
    if (!dynamic_cast<ShopWindow*>(window)) return;
    ManagerFactory::Get<ClientGameManager>().State.WasShopOpenedAtSession = true;
    ShowWhatWaits();
  });
  ShowWhatWaits();
}

void ShopMenuItem::OnWorldReset() {
  _keyBadge->SetActive(false);
  _world = nullptr;
}

void ShopMenuItem::OnClick() {
  ManagerFactory::Get<UIManager>().Windows.Open<ShopWindow>({});
}

void ShopMenuItem::ShowWhatWaits() {
  const std::string& token =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig.FreeDealsNotificationStartToken;
  const bool isKnown = HasToken(*_world, token);
  const bool isFree = isKnown && IsSomethingFree();
  const ItemType key = isKnown && !isFree ? FindBestKey() : ItemType::None;
  SetBadge(isFree);
  _keyBadge->SetActive(key != ItemType::None);
  if (key != ItemType::None)
    _keyIcon->SetSprite(ManagerFactory::Get<SettingsManager>().GetIconByItemType(key));
  SetShaking(isFree || key != ItemType::None);
}

bool ShopMenuItem::IsSomethingFree() const {
  if (_world->Single<C_GearChestState>().HasReadyFree) return true;
  const std::vector<DailyDealItemContainer>& deals = _world->Single<C_ShopDailyDeals>().ItemContainers;
  return !ManagerFactory::Get<ClientGameManager>().State.WasShopOpenedAtSession &&
         std::any_of(deals.begin(), deals.end(),
                     [](const DailyDealItemContainer& deal) { return deal.IsFreeSlot && !deal.IsBought; });
}

ItemType ShopMenuItem::FindBestKey() const {
  const Inventory& hero = GetHeroInventory(*_world);
  const std::vector<GearChestConfig>& chests =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig.GearChestsConfig.Chests;
  // The list begins with the best key.
  for (const ItemType key : StaticCaches::ChestKeysItems) {
    if (hero.HasItemAmount(key, 1) && FindFirst(chests, &GearChestConfig::KeyType, key)) return key;
  }
  return ItemType::None;
}

}  // namespace Varnholt::Client
