#include "App/Client/Workshops/ContractUIPanelView.h"

#include <cmath>

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Client/Widgets/ContractRequirementView.h"
#include "App/Client/Widgets/ItemLook.h"
#include "App/Client/Widgets/PurchaseButtonsView.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Contracts/ContractRules.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Items/RewardItem.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(ContractUIPanelView,
                        .Optional("_contractAmountSlider")
                            .Optional("_sliderLeftArrow")
                            .Optional("_sliderRightArrow")
                            .Optional("_purchaseButtons"),
                        _rewardIcon, _rewardText, _requirements, _startButton, _contractAmountSlider,
                        _sliderLeftArrow, _sliderRightArrow, _purchaseButtons);

namespace {

// Tools are made by workbenches only.
bool IsForTool(const ContractConfig& contract) {
  return StaticCaches::IsItem(StaticCaches::ToolItems, contract.Reward.ItemType);
}

// How many contracts the player orders is his own choice, and no other deal.
std::string DealOf(const ContractConfig& contract) {
  std::string deal = contract.Reward.ToString();
  for (const ItemAmountSerializable& item : contract.Requirements) deal += " for " + item.ToString();
  return deal;
}

}  // namespace

int SuggestContracts(int affordable, float share) {
  const float least = affordable > 2 ? 2 : 1;
  return static_cast<int>(std::ceil(std::max(least, share * static_cast<float>(affordable))));
}

void ContractUIPanelView::OnCreated() {
  _subscriptions += _startButton->Clicked.Subscribe([this] {
    ManagerFactory::Get<StandardAnimationManager>().PlayStandardAnimationByType(
        StandardAnimationType::DefaultScaleBackBounce, _startButton->Object());
    _hasChosen = false;
    OnContractRequest.Publish(ChosenCount());
  });
  _subscriptions += _startButton->Refused.Subscribe([this] { OnContractRequest.Publish(0); });
  if (_contractAmountSlider)
    _subscriptions += _contractAmountSlider->Changed.Subscribe([this](float) { OnSliderMoved(); });
  if (_purchaseButtons)
    _subscriptions +=
        _purchaseButtons->OnPurchase.Subscribe([this](bool isPaid) { OnPurchase.Publish(isPaid); });
}

bool ContractUIPanelView::SetData(Engine::World& world, const ContractConfig& contract) {
  if (_requirements.size() < contract.Requirements.size()) {
    EngineLoggerUtils::Error("BaseConverterContractView",
                             "Requirement view count [{}] < requirement items in config [{}]",
                             _requirements.size(), contract.Requirements.size());
    return false;
  }
  _contract = &contract;
  _world = &world;
  _hasChosen = false;
  _startButton->SetDeal(DealOf(contract));
  const auto& settings = ManagerFactory::Get<SettingsManager>();
  ShowPicture(*_rewardIcon, ToRewardItem(contract.Reward));
  const ContractStyle& styles = settings.GetGameSettings().UISettings.ContractStyle;
  const auto& style =
      IsForTool(contract) ? styles.WorkbenchColorByState : styles.ConverterSourceAmountColorByState;
  for (size_t i = 0; i < _requirements.size(); ++i) {
    const bool isUsed = i < contract.Requirements.size();
    _requirements[i]->Object().SetActive(isUsed);
    _requirements[i]->SetStyle(style);
    if (isUsed) _requirements[i]->SetData(contract.Requirements[i]);
  }
  OnAvailableAmountChanged();
  return true;
}

void ContractUIPanelView::OnAvailableAmountChanged() {
  const Inventory& hero = GetHeroInventory(*_world);
  _possible = CountPossibleOrders(*_world, *_contract);
  _startButton->SetInteractable(_possible > 0);
  for (size_t i = 0; i < std::min(_requirements.size(), _contract->Requirements.size()); ++i) {
    _requirements[i]->CompareAndColor(hero.GetItemAmount(_contract->Requirements[i].ItemType));
  }
  if (_contractAmountSlider) {
    const float share =
        ManagerFactory::Get<SettingsManager>().GetGameSettings().UISettings.ContractDefaultValue;
    _contractAmountSlider->SetInteractable(_possible > 1);
    _contractAmountSlider->SetLimits(1, static_cast<float>(std::max(1, _possible)));
    if (!_hasChosen)
      _contractAmountSlider->SetValueSilently(static_cast<float>(SuggestContracts(_possible, share)));
  }
  ShowAmounts();
}

int ContractUIPanelView::ChosenCount() const {
  return _contractAmountSlider ? static_cast<int>(std::lround(_contractAmountSlider->Value())) : 1;
}

void ContractUIPanelView::OnSliderMoved() {
  _hasChosen = true;
  if (ChosenCount() == _shownCount) return;
  ShowAmounts();
  ManagerFactory::Get<VibrationManager>().PlayVibration(VibrationPlacement::ContractAmountSlider);
}

void ContractUIPanelView::ShowAmounts() {
  _shownCount = ChosenCount();
  if (_contractAmountSlider) {
    for (const auto& requirement : _requirements) requirement->SetContracts(_shownCount);
    _sliderLeftArrow->SetActive(_shownCount > 1);
    _sliderRightArrow->SetActive(_shownCount < _possible);
  }
  const ItemAmountSerializable& reward = _contract->Reward;
  _rewardText->SetText(IsForTool(*_contract)
                           ? ManagerFactory::Get<LocalizationManager>().GetUILocalizedSmartString(
                                 "tool_level", {reward.Amount + 1})
                           : FormatCount({reward.ItemType, reward.Amount * _shownCount}, "x"));
}

void ContractUIPanelView::DisplayResourcePurchasingData(const C_ResourcePurchasing& offer) {
  if (!_purchaseButtons) return;
  const bool isOffered = offer.PurchaseByHardCurrency.ItemType != ItemType::None ||
                         offer.PurchaseByAds.ItemType != ItemType::None;
  _purchaseButtons->Object().SetActive(isOffered);
  if (isOffered) _purchaseButtons->SetData(offer);
}

void ContractUIPanelView::ShowPurchase(const C_ResourcePurchasingAnimation& purchase) {
  if (_purchaseButtons)
    _purchaseButtons->PlayRewardAnimation(purchase.IsUseHardCurrency, purchase.ItemAmount);
}

Engine::SceneObject& ContractUIPanelView::StartButton() const {
  return _startButton->Object();
}

}  // namespace Varnholt::Client
