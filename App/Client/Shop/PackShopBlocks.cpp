#include "App/Client/Shop/PackShopBlocks.h"

#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Shop/ShopPackView.h"
#include "App/Client/Shop/ShopWindow.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Engine/Scene/ComponentClass.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_WITH(PackShopBlock, .Inherits<ShopBlockBase>().Optional("_bonusTitle"), _packs, _bonusTitle);
DESCRIBE_COMPONENT_WITH(HardCurrencyShopBlockView, .Inherits<PackShopBlock>());
DESCRIBE_COMPONENT_WITH(SkipitShopBlockView, .Inherits<PackShopBlock>());
DESCRIBE_COMPONENT_WITH(StyleTokensShopBlockView, .Inherits<PackShopBlock>());

void PackShopBlock::OnOpened() {
  ShowPacks();
  const std::vector<ShopPack> packs = PackShopFor(_currency).Packs(GetWorld());
  for (size_t i = 0; i < packs.size(); ++i) {
    ShopPackView& view = _packs->At<ShopPackView>(i);
    Subscriptions += view.Chosen.Subscribe([this, &view] { Buy(view); });
  }

  auto& changes = ManagerFactory::Get<ChangesManager>();
  const auto refresh = [this] { ShowPacks(); };
  Subscriptions += changes.SubscribeWithoutInvoke<C_HardCurrencyShopData>(
      GetWorld().SingleEntity<C_HardCurrencyShopData>(), refresh);
  Subscriptions += changes.SubscribeWithoutInvoke<C_StyleTokensShopData>(
      GetWorld().SingleEntity<C_StyleTokensShopData>(), refresh);
  Subscriptions += changes.SubscribeWithoutInvoke<C_Skins>(GetWorld().SingleEntity<C_Skins>(), refresh);
  Subscriptions +=
      GetHeroInventory(GetWorld()).OnItemChange.Subscribe([this](ItemType, int) { ShowPacks(); });
}

void PackShopBlock::ShowPacks() {
  const std::vector<ShopPack> packs = PackShopFor(_currency).Packs(GetWorld());
  Object().SetActive(!packs.empty());
  const Inventory& hero = GetHeroInventory(GetWorld());
  _packs->Show<ShopPackView>(packs, [&](ShopPackView& view, const ShopPack& pack) {
    view.SetData(pack, hero.HasItemAmount(pack.Price));
  });
  const auto hasBonus = [](const ShopPack& pack) { return pack.PercentBonus > 0; };
  if (_bonusTitle) _bonusTitle->SetActive(std::any_of(packs.begin(), packs.end(), hasBonus));
}

int PackShopBlock::IconCount() const {
  const StandardAnimationSettings& settings =
      ManagerFactory::Get<SettingsManager>().GetGameSettings().StandardAnimationSettings;
  return _currency == ItemType::StyleToken ? settings.DailyDealsIconCount : settings.HardCurrencyIconCount;
}

void PackShopBlock::Buy(ShopPackView& view) {
  BuyPack(
      GetWorld(), PackShopFor(_currency), view.Pack(),
      [this, shop = Engine::Ref(GetShop()), view = Engine::Ref(view), goods = view.Pack().GoodsWithBonus()] {
        if (shop && shop->IsOpen() && view) shop->ShowPurchase(goods, view->Icon(), IconCount());
      });
}

}  // namespace Varnholt::Client
