#include "App/Client/Offers/LimitedOffersBlock.h"

#include "App/Client/Offers/LimitedOfferManager.h"
#include "App/Client/Offers/OfferView.h"
#include "App/Client/Offers/RunningOffers.h"
#include "App/Client/Purchases/ProductPurchaseManager.h"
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
  _views.clear();
  // What was paid for with the save of another account is granted there. Here the offer is for sale.
  std::erase_if(_inProcess, [](const std::string& id) {
    return !ManagerFactory::Get<ProductPurchaseManager>().IsBuying(id);
  });
  if (offers.empty()) return;
  _foldable->Unfold();
  _offers->Show<OfferView>(offers, [this](OfferView& view, Engine::Entity offer) {
    view.Object().Find<Foldable>()->Unfold();
    _views.push_back(view);
    Subscriptions += view.BuyButton().Clicked.Subscribe([this, &view] { Buy(view); });
    offer ? ShowRunning(view, offer) : view.SetData(NoAdsOffer());
    view.BuyButton().SetInteractable(!_inProcess.contains(view.Config().InternalId));
  });
  Subscriptions += ManagerFactory::Get<ProductPurchaseManager>().Bought.Subscribe(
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

// The store may take its time. Meanwhile the player may open the shop anew, whose cards then show other
// offers.
void LimitedOffersBlock::Buy(OfferView& view) {
  const std::string id = view.Config().InternalId;
  _inProcess.insert(id);
  view.BuyButton().SetInteractable(false);
  const Engine::Ref self(*this);
  ManagerFactory::Get<LimitedOfferManager>().BuyOffer(
      view.Config(),
      [self, id] {
        if (self) self->OnBought(id);
      },
      [self, id] {
        if (self) self->OnNotBought(id);
      });
}

OfferView* LimitedOffersBlock::Find(const std::string& id) const {
  if (!GetShop().IsOpen()) return nullptr;
  const auto found =
      std::ranges::find_if(_views, [&](const auto& view) { return view->Config().InternalId == id; });
  return found != _views.end() ? found->Get() : nullptr;
}

void LimitedOffersBlock::OnBought(const std::string& id) {
  OfferView* const view = Find(id);
  if (!view) {
    _inProcess.erase(id);
    return;
  }
  GetShop().ShowPurchase(view->Goods(), view->Rewards()).OnCompleted([this, view = Engine::Ref(*view)] {
    if (view) Remove(*view);
  });
}

void LimitedOffersBlock::OnNotBought(const std::string& id) {
  _inProcess.erase(id);
  OfferView* const view = Find(id);
  if (!view) return;
  view->BuyButton().SetInteractable(true);
  RemoveIfPointless(*view);
}

void LimitedOffersBlock::Remove(OfferView& view) {
  _inProcess.erase(view.Config().InternalId);
  view.Object().Find<Foldable>()->Fold();
  const bool isAnyLeft = std::any_of(_views.begin(), _views.end(), [](const auto& other) {
    return !other->Object().template Find<Foldable>()->IsFolded();
  });
  if (!isAnyLeft) _foldable->Fold();
}

// The shop stays open: the player may be buying something else.
void LimitedOffersBlock::OnBoughtAnywhere(const std::string& id) {
  OfferView* const view = Find(id);
  if (view && !_inProcess.contains(id)) Remove(*view);
}

}  // namespace Varnholt::Client
