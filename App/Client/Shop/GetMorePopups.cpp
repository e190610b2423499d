#include "App/Client/Shop/GetMorePopups.h"

#include "App/Client/Shop/ShopPackView.h"
#include "App/Client/Shop/ShopWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/TintMessage.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_WITH(GetMoreCurrencyPopup, .Inherits<WindowBase>(), _pack, _shopButton);
DESCRIBE_COMPONENT_WITH(GetMoreHardCurrencyPopup, .Inherits<GetMoreCurrencyPopup>());
DESCRIBE_COMPONENT_WITH(GetMoreSkipitsPopup, .Inherits<GetMoreCurrencyPopup>());
DESCRIBE_COMPONENT_WITH(GetMoreStyleTokensPopup, .Inherits<GetMoreCurrencyPopup>());

void GetMoreCurrencyPopup::OnOpened() {
  Subscriptions += _shopButton->Clicked.Subscribe([this] { Close(); });
  // What the player lacks may also come from elsewhere, such as a payment that took long.
  Inventory& hero = GetHeroInventory(*GetWorld());
  Subscriptions += hero.OnItemChange.Subscribe([this, &hero](ItemType type, int) {
    if (type == _currency && hero.HasItemAmount({_currency, GetData().Count})) Close();
  });
  const PackShop& shop = PackShopFor(_currency);
  const std::vector<ShopPack> packs = shop.Packs(*GetWorld());
  const ShopPack* const pack = ChoosePack(packs, GetData().Count);
  _pack->Object().SetActive(pack);
  if (!pack) {
    return EngineLoggerUtils::Error(Object().Name(), "Can not find config for value {}", GetData().Count);
  }
  _pack->SetData(*pack);
  Subscriptions += _pack->Chosen.Subscribe(
      [this, &shop, pack = *pack] { BuyPack(*GetWorld(), shop, pack, WhileOpen([this] { Close(); })); });
}

bool CanPayOrGetMore(Engine::World& world, const ItemAmount& price) {
  if (CanPay(world, price)) return true;
  if (!IsSoldInPacks(world, price.ItemType)) {
    ShowNotice("not_enough_resources");
    return false;
  }
  WindowsManager& windows = ManagerFactory::Get<UIManager>().Windows;
  switch (price.ItemType) {
    case ItemType::HardCurrency: windows.Open<GetMoreHardCurrencyPopup>({price.Amount}); break;
    case ItemType::Skipit: windows.Open<GetMoreSkipitsPopup>({price.Amount}); break;
    case ItemType::StyleToken: windows.Open<GetMoreStyleTokensPopup>({price.Amount}); break;
    default: break;
  }
  return false;
}

}  // namespace Varnholt::Client
