#include "App/Client/Shop/ShopPackView.h"

#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Purchases/PurchaseRealMoneyButton.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Widgets/PriceButtonView.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Configs/Lookup.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(ShopPackView, _icon, _amount, _amountWithoutBonus, _priceButton, _moneyButton, _sticker,
                   _stickerText);

namespace {

Engine::AssetRef<Engine::Sprite> IconOf(const ShopPack& pack) {
  const auto& settings = ManagerFactory::Get<SettingsManager>();
  const auto* const own = FindIn(settings.GetGameSettings().ShopSettings.PackIcons, pack.Id);
  return own ? *own : settings.GetIconByItemType(pack.Goods.ItemType, pack.Goods.Amount);
}

std::string StickerOf(const ShopPack& pack) {
  if (pack.PercentBonus == 100) return "x2";
  if (pack.PercentBonus > 0) return fmt::format("{}%", pack.PercentBonus);
  return ManagerFactory::Get<ProductPurchaseManager>().DiscountOf(pack.ProductId);
}

}  // namespace

void ShopPackView::OnCreated() {
  _clicks += _priceButton->Clicked().Subscribe([this] { Chosen.Publish(); });
  _clicks += _moneyButton->Clicked.Subscribe([this] { Chosen.Publish(); });
}

void ShopPackView::SetData(const ShopPack& pack, bool isAffordable) {
  _pack = pack;
  _icon->SetSprite(IconOf(pack));
  ShowAmount();
  _priceButton->Object().SetActive(!pack.IsForMoney());
  _moneyButton->Object().SetActive(pack.IsForMoney());
  if (pack.IsForMoney()) _moneyButton->Setup(pack.ProductId, pack.GoodsWithBonus().ToString());
  if (pack.IsForAd) {
    OnFrame();
  } else {
    ShowPrice(isAffordable);
  }
  const std::string sticker = StickerOf(pack);
  _sticker->SetActive(!sticker.empty());
  _stickerText->SetText(sticker);
}

void ShopPackView::ShowAmount() {
  _amount->Object().SetActive(HasCount(_pack.Goods.ItemType));
  const int usual = _pack.Goods.Amount, now = _pack.GoodsWithBonus().Amount;
  _amount->SetText(ValueShowFormatUtil::FormatValueWithoutSpaces(now));
  _amountWithoutBonus->Object().SetActive(now > usual);
  _amountWithoutBonus->SetText(ValueShowFormatUtil::FormatValueWithoutSpaces(usual));
}

void ShopPackView::OnFrame() {
  if (!_pack.IsForAd) return;
  const Engine::TimeSpan wait = _pack.NextAd - Engine::Application::Current().GetClock().UtcNow();
  if (wait > Engine::TimeSpan()) {
    _priceButton->ShowTimeLeft(wait);
  } else {
    _priceButton->ShowAd();
  }
}

void ShopPackView::ShowPrice(bool isAffordable) {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  if (_pack.IsSold) {
    _priceButton->ShowText(localization.GetUIText("sold"), false);
  } else if (_pack.Price.ItemType == ItemType::None) {
    _priceButton->ShowText(localization.GetUIText("free"), true);
  } else {
    _priceButton->ShowPrice(_pack.Price, isAffordable, _pack.Goods.ToString());
  }
}

Engine::SceneObject& ShopPackView::Icon() const {
  return _icon->Object();
}

}  // namespace Varnholt::Client
