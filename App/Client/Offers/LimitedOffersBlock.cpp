#include "App/Client/Offers/LimitedOffersBlock.h"

#include "App/Client/Offers/LimitedOfferManager.h"
#include "App/Client/Offers/OfferView.h"
#include "App/Client/Offers/RunningOffers.h"
#include "App/Client/Purchases/PurchaseRealMoneyButton.h"
#include "App/Client/Shop/ShopWindow.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Client/Widgets/Foldable.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Shop/Offers.h"
#include "Configs/GameConfig.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(LimitedOffersBlock, .Inherits<ShopBlockBase>(), _offers, _foldable);

namespace {

const OfferConfig& NoAdsOffer() {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig.NoAdsOfferConfig;
}

}  // namespace

void LimitedOffersBlock::OnOpened() {
  std::vector<Engine::Entity> offers = GetRunningOffers(GetWorld());
  const OfferConfig& noAds = NoAdsOffer();
  if (!noAds.InternalId.empty() && !IsOfferSwitchedOff(GetWorld(), noAds)) offers.emplace_back();
  Object().SetActive(!offers.empty());
  if (offers.empty()) return;
  _foldable->Unfold();
  _views.clear();
  _offers->Show<OfferView>(offers, [this](OfferView& view, Engine::Entity offer) {
    view.Object().Find<Foldable>()->Unfold();
    _views.push_back(view);
    Subscriptions += view.BuyButton().Clicked.Subscribe([this, &view] { Buy(view); });
    offer ? ShowRunning(view, offer) : view.SetData(NoAdsOffer());
  });
  Subscriptions += ManagerFactory::Get<LimitedOfferManager>().Bought.Subscribe(
      [this](const std::string& id) { OnBoughtAnywhere(id); });
}

void LimitedOffersBlock::ShowRunning(OfferView& view, Engine::Entity offer) {
  view.SetData(GetWorld(), offer);
  Subscriptions += ManagerFactory::Get<ChangesManager>().SubscribeWithoutInvoke<C_OfferStatus>(
      offer, [this, &view] { RemoveIfPointless(view); });
}

// While the player pays for the offer, its view stays.
void LimitedOffersBlock::RemoveIfPointless(OfferView& view) {
  const bool isInProcess = _inProcess.contains(view.Config().InternalId);
  if (!isInProcess && IsOfferSwitchedOff(GetWorld(), view.Config())) Remove(view);
}

void LimitedOffersBlock::Buy(OfferView& view) {
  const std::string& id = view.Config().InternalId;
  _inProcess.insert(id);
  view.BuyButton().SetInteractable(false);
  ManagerFactory::Get<LimitedOfferManager>().BuyOffer(
      view.Config(),
      [this, shop = Engine::Ref(GetShop()), view = Engine::Ref(view)] {
        if (shop && shop->IsOpen() && view) OnBought(*view);
      },
      [this, shop = Engine::Ref(GetShop()), view = Engine::Ref(view), id] {
        if (!shop || !view) return;
        _inProcess.erase(id);
        view->BuyButton().SetInteractable(true);
        if (shop->IsOpen()) RemoveIfPointless(*view);
      });
}

void LimitedOffersBlock::OnBought(OfferView& view) {
  GetShop().ShowPurchase(view.Config().Rewards, view.Rewards()).OnCompleted([this, view = Engine::Ref(view)] {
    if (view) Remove(*view);
  });
}

void LimitedOffersBlock::Remove(OfferView& view) {
  _inProcess.erase(view.Config().InternalId);
  view.Object().Find<Foldable>()->Fold();
  const bool isAnyLeft = std::any_of(_views.begin(), _views.end(), [](const auto& other) {
    return !other->Object().template Find<Foldable>()->IsFolded();
  });
  if (!isAnyLeft) _foldable->Fold();
}

// The shop closes when the player has bought an offer from a popup that lay over it.
void LimitedOffersBlock::OnBoughtAnywhere(const std::string& id) {
  if (!_inProcess.contains(id)) GetShop().Close();
}

}  // namespace Varnholt::Client
