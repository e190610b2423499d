#include "App/Client/Purchases/PurchaseRealMoneyButton.h"

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Widgets/TintMessage.h"
#include "Configs/Shop/IAPConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using Common::ManagerFactory;

DESCRIBE_COMPONENT(PurchaseRealMoneyButton, _button, _price, _originalPrice, _offlineIcon);

namespace {

constexpr int FramesBetweenQuestions = 31;

}  // namespace

void PurchaseRealMoneyButton::OnCreated() {
  _clicks += _button->Clicked.Subscribe([this] { Press(); });
  _clicks += _button->Refused.Subscribe(
      [this] { ManagerFactory::Get<ProductPurchaseManager>().TellIfBuying(_productId); });
}

void PurchaseRealMoneyButton::Setup(const std::string& internalProductId, const std::string& goods) {
  if (internalProductId.empty()) return;
  _productId = internalProductId;
  _goods = goods;
  ShowPrice();
}

void PurchaseRealMoneyButton::SetInteractable(bool isInteractable) {
  _button->SetInteractable(isInteractable);
}

void PurchaseRealMoneyButton::Press() {
  if (_hasPrice) return Clicked.Publish();
  ShowTintMessage(_button->Object(),
                  ManagerFactory::Get<LocalizationManager>().GetUIText("product_not_available"));
}

void PurchaseRealMoneyButton::OnFrame() {
  if (!_hasPrice && !_productId.empty() && ++_framesSinceAsked >= FramesBetweenQuestions) ShowPrice();
}

void PurchaseRealMoneyButton::ShowPrice() {
  _framesSinceAsked = 0;
  const auto& purchases = ManagerFactory::Get<ProductPurchaseManager>();
  const Common::ProductDataExtended* const product = purchases.FindProduct(_productId);
  const std::optional<std::string> price = purchases.PriceOf(_productId);
  const std::optional<std::string> original =
      price && product->IsCrossOut ? purchases.PriceInStoreOf(product->ProductOriginalId) : std::nullopt;
  _hasPrice = price.has_value();
  _price->SetText(price.value_or(""));
  _originalPrice->SetText(original.value_or(""));
  _price->Object().SetActive(_hasPrice);
  _originalPrice->Object().SetActive(original.has_value());
  _offlineIcon->SetActive(!_hasPrice);
  _button->SetDeal(fmt::format("{} {} for {}", _productId, _goods, price.value_or("")));
}

}  // namespace Varnholt::Client
