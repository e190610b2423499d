#include "App/Client/Offers/OfferPopup.h"

#include "App/Client/Offers/LimitedOfferManager.h"
#include "App/Client/Offers/OfferView.h"
#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Purchases/PurchaseRealMoneyButton.h"
#include "App/Client/RewardAnimations/RewardAnimationManager.h"
#include "App/Client/Shop/ShopWindow.h"
#include "App/Client/Skins/SkinBonusesSummaryPopups.h"
#include "App/Client/Skins/SkinInfoWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "Configs/Lookup.h"
#include "Configs/Skins/SkinsConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(OfferPopup, .Inherits<WindowBase>().Optional("_closeButton"), _offer, _closeButton);
DESCRIBE_COMPONENT_WITH(OfferPopupWithSkin, .Inherits<OfferPopup>(), _bonuses, _infoButton);

namespace {

// Null when the offer brings no skin.
const SkinConfig* FindSkin(Engine::World& world, Engine::Entity offer) {
  const auto* const config = world.Get<C_OfferConfig>(offer);
  if (!config) return nullptr;
  const auto* const reward =
      FindFirst(config->Config->Rewards, &ItemAmountSerializable::ItemType, ItemType::Skin);
  return reward ? world.Single<C_SkinsConfig>().Config->GetSkinConfig(reward->Amount) : nullptr;
}

}  // namespace

void OfferPopup::OnOpened() {
  _wasBought = false;
  // The callback is copied, because it may open this popup with the next offer.
  _closing = Closed.Subscribe([this, closed = GetData().OnClosed] {
    if (!_wasBought && closed) closed();
  });
  // The offer ran out while the popup was waiting for its turn. Nobody has seen anything yet.
  if (!HasOffer()) return Close();
  _offer->SetData(*GetWorld(), GetData().Offer);
  SetBuying(false);
  Subscriptions += _offer->BuyButton().Clicked.Subscribe([this] { Buy(); });
  // The popup also closes when the player has bought the offer elsewhere, or earlier.
  Subscriptions +=
      ManagerFactory::Get<ProductPurchaseManager>().Bought.Subscribe([this](const std::string& id) {
        if (id == _offer->Config().InternalId && !_isBuying) Close();
      });
}

bool OfferPopup::HasOffer() const {
  return GetWorld() && GetWorld()->Has<C_OfferConfig>(GetData().Offer);
}

void OfferPopup::SetBuying(bool isBuying) {
  _isBuying = isBuying;
  _offer->BuyButton().SetInteractable(!isBuying);
  if (_closeButton) _closeButton->SetInteractable(!isBuying);
}

void OfferPopup::Buy() {
  SetBuying(true);
  // The store may answer long after the player has given up, when the popup sells something else.
  ManagerFactory::Get<LimitedOfferManager>().BuyOffer(_offer->Config(), WhileOpen([this] { OnBought(); }),
                                                      WhileOpen([this] { SetBuying(false); }));
}

void OfferPopup::OnBought() {
  _isBuying = false;
  _wasBought = true;
  Close();
  // What was bought flies to the HUD, which a shop below the popup would cover.
  ManagerFactory::Get<UIManager>().Windows.Close<ShopWindow>();
  ManagerFactory::Get<RewardAnimationManager>()
      .GenerateBuyListResourcesAnimation(_offer->Goods(), _offer->Rewards())
      .OnCompleted(GetData().OnPurchaseAnimationEnded);
}

// The popup stays open while the store is asked.
void OfferPopup::OnCloseClicked() {
  if (!_isBuying) Close();
}

void OfferPopupWithSkin::OnOpened() {
  OfferPopup::OnOpened();
  if (!HasOffer()) return;
  const SkinConfig& skin = *FindSkin(*GetWorld(), GetData().Offer);
  _bonuses->Show<SkinBonusElementView>(
      DescribeBonuses(skin.Bonuses),
      [](SkinBonusElementView& view, const SkinBonusData& bonus) { view.SetData(bonus); });
  Subscriptions += _infoButton->Clicked.Subscribe([&skin] {
    ManagerFactory::Get<UIManager>().Windows.Open<SkinInfoWindow>({.Skin = &skin, .IsShowButtons = false});
  });
}

void OpenOfferPopup(Engine::World& world, OfferPopupData data) {
  WindowsManager& windows = ManagerFactory::Get<UIManager>().Windows;
  const SkinConfig* const skin = FindSkin(world, data.Offer);
  if (skin && !IsSkinOwned(world, skin->Id)) {
    windows.Open<OfferPopupWithSkin>(std::move(data));
  } else {
    windows.Open<OfferPopup>(std::move(data));
  }
}

}  // namespace Varnholt::Client
