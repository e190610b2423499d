#include "App/Client/Skins/SkinInfoWindow.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/DailyRewards/DailyRewardWindow.h"
#include "App/Client/Gears/GearTexts.h"
#include "App/Client/Hud/CurrencyPanel.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Purchases/PurchaseRealMoneyButton.h"
#include "App/Client/Shop/GetMorePopups.h"
#include "App/Client/Skins/SkinBonusesSummaryPopups.h"
#include "App/Client/Skins/SkinRenderView.h"
#include "App/Client/Subscription/SubscriptionWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Client/Widgets/PriceButtonView.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/SkinMessages.h"
#include "Configs/Skins/SkinsConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(SkinInfoWindow, .Inherits<WindowBase>().Optional("_realPriceValue"), _skinImage,
                        _rarityText, _skinNameText, _bonuses, _buttonsParent, _selected, _selectButton,
                        _pricedUnlockButton, _realPricePurchaseButton, _realPriceValue, _counters,
                        _dailyRewardButton, _subscriptionButton);

namespace {

template <Message T>
void Send(T message) {
  ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(std::move(message));
}

}  // namespace

void SkinInfoWindow::OnOpened() {
  for (const auto& counter : _counters) counter->SetWorld(*GetWorld());
  ShowSkin();
  Subscriptions += _selectButton->Clicked.Subscribe([this] { Wear(); });
  Subscriptions += _pricedUnlockButton->Clicked().Subscribe([this] { Buy(); });
  PurchaseRealMoneyButton* const pay = RealMoneyButton();
  Subscriptions +=
      (pay ? pay->Clicked : _realPricePurchaseButton->Clicked).Subscribe([this] { BuyForMoney(); });
  WindowsManager& windows = ManagerFactory::Get<UIManager>().Windows;
  Subscriptions += _dailyRewardButton->Clicked.Subscribe([&windows] { windows.Open<DailyRewardWindow>(); });
  Subscriptions += _subscriptionButton->Clicked.Subscribe(
      [&windows] { windows.Open<SubscriptionWindow>({SubscriptionWindowOpenType::Skin}); });
  // A window that was open above this one may have shown another skin on the same stage. When the game ends,
  // the world is gone before the windows.
  Subscriptions += windows.Closed.Subscribe([this](WindowBase*) {
    if (GetWorld()) ShowSkin();
  });
  Subscriptions +=
      GetHeroInventory(*GetWorld()).OnItemChange.Subscribe([this](ItemType, int) { ShowPrice(); });
  Subscriptions += ManagerFactory::Get<ChangesManager>().Subscribe<C_Skins>(
      GetWorld()->SingleEntity<C_Skins>(), [this] { ShowOffer(); });
}

void SkinInfoWindow::OnClosed() {
  SkinStage().Hide();
  for (const auto& counter : _counters) counter->Reset();
}

void SkinInfoWindow::ShowSkin() {
  const SkinConfig& skin = *GetData().Skin;
  _skinImage->SetTexture(SkinStage().Show(*GetWorld(), skin));
  _skinNameText->SetText(ManagerFactory::Get<LocalizationManager>().GetString("Skins", skin.NameKey));
  ShowRarity(*_rarityText, skin.Rarity);
  _bonuses->Show<SkinBonusElementView>(
      DescribeBonuses(skin.Bonuses),
      [](SkinBonusElementView& view, const SkinBonusData& bonus) { view.SetData(bonus); });
}

void SkinInfoWindow::ShowOffer() {
  const SkinConfig& skin = *GetData().Skin;
  const SkinOffer offer = GetSkinOffer(skin, GetWorld()->Single<C_Skins>());
  _buttonsParent->SetActive(GetData().IsShowButtons);
  _selected->SetActive(offer == SkinOffer::Worn);
  _selectButton->Object().SetActive(offer == SkinOffer::Wear);
  _pricedUnlockButton->Object().SetActive(offer == SkinOffer::Price);
  _realPricePurchaseButton->Object().SetActive(offer == SkinOffer::RealPrice);
  _dailyRewardButton->Object().SetActive(offer == SkinOffer::DailyReward);
  _subscriptionButton->Object().SetActive(offer == SkinOffer::Subscription);
  if (offer == SkinOffer::Price) ShowPrice();
  if (offer == SkinOffer::RealPrice) ShowRealPrice();
}

PurchaseRealMoneyButton* SkinInfoWindow::RealMoneyButton() const {
  return _realPricePurchaseButton->Object().Find<PurchaseRealMoneyButton>();
}

void SkinInfoWindow::ShowRealPrice() {
  const std::string& product = GetData().Skin->RealPriceProductId;
  if (PurchaseRealMoneyButton* const pay = RealMoneyButton()) {
    pay->Setup(product);
  } else if (_realPriceValue) {
    _realPriceValue->SetText(ManagerFactory::Get<ProductPurchaseManager>().PriceOf(product).value_or("..."));
  }
}

void SkinInfoWindow::ShowPrice() {
  const ItemAmount price = GetData().Skin->InGamePriceUnlock.ToItemAmount();
  if (price.ItemType != ItemType::None)
    _pricedUnlockButton->ShowPrice(price, GetHeroInventory(*GetWorld()).HasItemAmount(price));
}

void SkinInfoWindow::Wear() {
  Send(SelectSkinRequestNetworkMessage{GetData().Skin->Id});
}

void SkinInfoWindow::Buy() {
  if (!CanPayOrGetMore(*GetWorld(), GetData().Skin->InGamePriceUnlock.ToItemAmount())) return;
  Send(PurchaseSkinRequestNetworkMessage{GetData().Skin->Id});
  SkinStage().ShowVFX();
}

void SkinInfoWindow::BuyForMoney() {
  ManagerFactory::Get<ProductPurchaseManager>().Buy(
      GetData().Skin->RealPriceProductId, [](const std::string&) { SkinStage().ShowVFX(); },
      [id = GetData().Skin->Id](const PurchaseFailure& failure) {
        if (failure.IsFault())
          EngineLoggerUtils::Error("Client skin purchase",
                                   "Real price purchase failure for id:{}. result: {}", id, failure.Message);
      });
}

}  // namespace Varnholt::Client
