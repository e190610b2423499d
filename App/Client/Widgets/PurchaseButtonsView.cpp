#include "App/Client/Widgets/PurchaseButtonsView.h"

#include <fmt/core.h>

#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/RewardAnimations/RewardAnimationManager.h"
#include "App/Client/Widgets/ItemLook.h"
#include "App/Client/Widgets/TimerPanelView.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;
using enum StandardAnimationType;

DESCRIBE_COMPONENT_WITH(PurchaseButtonsView, .Optional("_hardCurrencyRewardIcon").Optional("_adsRewardIcon"),
                        _hardCurrencyButton, _adsButton, _adsCooldown, _hardCurrencyReward, _adsReward,
                        _price, _hardCurrencyRewardIcon, _adsRewardIcon, _priceIcon);

namespace {

StandardAnimationManager& Animations() {
  return ManagerFactory::Get<StandardAnimationManager>();
}

void Show(Engine::Text& text, Engine::Image& icon, const ItemAmount& item, const std::string& amount) {
  text.SetText(amount);
  icon.Object().SetActive(item.ItemType != ItemType::None);
  if (item.ItemType != ItemType::None) ShowPicture(icon, item);
}

// The amount is written in full, because it is just what the hero lacks.
void ShowReward(Engine::Text& text, Engine::Image& icon, const ItemAmount& item) {
  Show(text, icon, item, HasCount(item.ItemType) ? fmt::format("+{}", item.Amount) : "");
}

}  // namespace

void PurchaseButtonsView::OnCreated() {
  _clicks += _hardCurrencyButton->Clicked.Subscribe([this] { Buy(*_hardCurrencyButton, true); });
  _clicks += _adsButton->Clicked.Subscribe([this] { Buy(*_adsButton, false); });
}

void PurchaseButtonsView::OnEnabled() {
  ShowWhetherAdsAreLeft();
}

void PurchaseButtonsView::OnFrame() {
  ShowWhetherAdsAreLeft();
  // Nobody shall also pay for what an ad is about to bring.
  const bool isAdOnItsWay = ManagerFactory::Get<PauseStatusManager>().GetPauseStatus().AdsPause;
  _hardCurrencyButton->SetInteractable(!isAdOnItsWay);
  _adsButton->SetInteractable(!isAdOnItsWay);
}

void PurchaseButtonsView::Buy(Engine::Button& button, bool isPaid) {
  Animations().PlayStandardAnimationByType(DefaultScaleBackBounce, button.Object(), {},
                                           StandardAnimationManager::WhenStopped::Complete);
  OnPurchase.Publish(isPaid);
}

void PurchaseButtonsView::SetData(const C_ResourcePurchasing& offer) {
  ShowReward(*_hardCurrencyReward, *_hardCurrencyRewardIcon, offer.PurchaseByHardCurrency);
  ShowReward(*_adsReward, *_adsRewardIcon, offer.PurchaseByAds);
  SetPrice(offer.Price);
  _hardCurrencyButton->Object().SetActive(offer.PurchaseByHardCurrency.ItemType != ItemType::None);
  _isForAds = offer.PurchaseByAds.ItemType != ItemType::None;
  ShowWhetherAdsAreLeft();
  // While more of the goods come in, the hero lacks less of them, and the offer is still the same.
  _hardCurrencyButton->SetDeal(fmt::format(
      "{} for {}", Engine::EnumName(offer.PurchaseByHardCurrency.ItemType), offer.Price.ToString()));
  _adsButton->SetDeal(std::string(Engine::EnumName(offer.PurchaseByAds.ItemType)));
}

void PurchaseButtonsView::SetPrice(const ItemAmount& price) {
  Show(*_price, *_priceIcon, price, ValueShowFormatUtil::FormatValue(price.Amount));
}

void PurchaseButtonsView::SetReward(const std::string& text) {
  _hardCurrencyReward->SetText(text);
  _adsReward->SetText(text);
}

void PurchaseButtonsView::PlayRewardAnimation(bool isPaid, const ItemAmount& bought) {
  const Engine::Ref<Engine::Button>& pressed = isPaid ? _hardCurrencyButton : _adsButton;
  ManagerFactory::Get<RewardAnimationManager>().GetRewardAnimationSequence(bought, pressed->Object());
}

void PurchaseButtonsView::ShowWhetherAdsAreLeft() {
  const ClientAdsManager& ads = ManagerFactory::Get<ClientAdsManager>();
  const bool isForAds = _isForAds && ads.HasRewardedAds(), areLeft = ads.CanShowRewardedAds();
  Engine::TimeSpan wait = _adsTime - Engine::Application::Current().GetClock().UtcNow();
  const bool canShow = areLeft && wait <= Engine::TimeSpan{};
  _adsButton->Object().SetActive(isForAds && canShow);
  _adsCooldown->Object().SetActive(isForAds && !canShow);
  if (!areLeft) wait = std::max(wait, ads.GetRemainingTimeUntilUpdateLimit());
  if (!canShow) _adsCooldown->SetTargetTime(static_cast<float>(wait.Seconds()));
}

Engine::SceneObject& PurchaseButtonsView::HardCurrencyButton() const {
  return _hardCurrencyButton->Object();
}

}  // namespace Varnholt::Client
