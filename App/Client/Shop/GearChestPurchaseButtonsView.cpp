/*
 * Offers one button for opening a gear chest and decides how it is paid for: free, with a key or
 * with hard currency. GetGearChestOpenWay makes that choice from the chest's components and the
 * hero's inventory. OnFrame draws the button by it and Press acts on it, so both follow the same
 * rule. Setup must name the world and the chest before there is anything to draw.
 */
#include "App/Client/Shop/GearChestPurchaseButtonsView.h"

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Shop/GetMorePopups.h"
#include "App/Client/Shop/ShopReports.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/PriceButtonView.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Configs/Shop/GearChestsConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;
using enum GearChestOpenWayType;

DESCRIBE_COMPONENT(GearChestPurchaseButtonsView, _button);

GearChestOpenWayType GetGearChestOpenWay(Engine::World& world, Engine::Entity chest) {
  const GearChestConfig& config = *world.At<C_GearChestConfig>(chest).GearChestConfig;
  const C_Cooldown* const wait = world.Get<C_Cooldown>(chest);
  // The order is from cheapest to dearest: a finished cooldown wins over a key, and a key over
  // currency. A chest may have no cooldown at all, and then it is not free.
  if (wait && wait->State == ProcessState::JustFinished) return Free;
  if (config.KeyType != ItemType::None && GetHeroInventory(world).HasItemAmount(config.KeyType, 1))
    return Keys;
  // A price of 0 means the chest is not sold for currency, not that it costs nothing.
  return config.HardCurrencyPrice > 0 ? Hard : None;
}

void GearChestPurchaseButtonsView::OnCreated() {
  _clicks = _button->Clicked().Subscribe([this] { Press(); });
}

void GearChestPurchaseButtonsView::Setup(Engine::World& world, Engine::Entity chest) {
  _world = world;
  _chest = chest;
  // Draws at once, so the button does not show an earlier chest until the next frame.
  OnFrame();
}

void GearChestPurchaseButtonsView::OnFrame() {
  if (!_world) return;
  const GearChestConfig& config = *_world->At<C_GearChestConfig>(_chest).GearChestConfig;
  const Inventory& hero = GetHeroInventory(*_world);
  const ItemAmount price{config.HardCurrencyType, config.HardCurrencyPrice};
  const GearChestOpenWayType way = GetGearChestOpenWay(*_world, _chest);
  _button->Object().SetActive(way != None);
  switch (way) {
    case None: break;
    case Free: _button->ShowText(ManagerFactory::Get<LocalizationManager>().GetUIText("free"), true); break;
    case Keys: _button->ShowOwnedAndPrice({config.KeyType, 1}, hero.GetItemAmount(config.KeyType)); break;
    case Hard: _button->ShowPrice(price, hero.HasItemAmount(price)); break;
  }
}

void GearChestPurchaseButtonsView::Press() {
  const GearChestConfig& config = *_world->At<C_GearChestConfig>(_chest).GearChestConfig;
  // The way is worked out again at the press, as a key or cooldown may have changed since the last
  // draw.
  const GearChestOpenWayType way = GetGearChestOpenWay(*_world, _chest);
  if (way == None) return;
  if (way == Hard) {
    const ItemAmount price{config.HardCurrencyType, config.HardCurrencyPrice};
    // Just the currency way needs this check, since a key was already found in the inventory.
    if (!CanPayOrGetMore(*_world, price)) return;
    TellSpent(price, HardCurrencySpendType::ChestKey);
  }
  AskServer(ShopGearChestPurchaseNetworkMessage{.Id = config.Id, .OpenWayType = way});
}

}  // namespace Varnholt::Client
