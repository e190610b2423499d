#include "App/Client/Gears/GearInfoPopup.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Gears/GearInventorySlot.h"
#include "App/Client/Gears/GearList.h"
#include "App/Client/Gears/GearTexts.h"
#include "App/Client/Hud/ResourceItemView.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/RewardAnimations/RewardAnimationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Common/Messages/GearMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/GameConfig.h"
#include "Configs/Gears/GearType.h"
#include "Configs/Lookup.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Text.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/PlayAnalytics.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(GearInfoPopup, .Inherits<WindowBase>(), _name, _rarity, _description, _gear, _buttons,
                        _equipButton, _unequipButton, _dismantleButton);
DESCRIBE_COMPONENT_WITH(GearDismantlePopup, .Inherits<WindowBase>(), _gear, _reward, _cancelButton,
                        _dismantleButton);

namespace {

constexpr int DismantleIconCount = 10;

const GearsConfig& Gears() {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig().GearsConfig;
}

// What the gear brings when it is taken apart; 0 when nobody would do that.
int GetDismantleReward(RarityType rarity) {
  const std::vector<int>& rewards = Gears().DismantleRewards;
  const auto index = static_cast<size_t>(rarity);
  return index < rewards.size() ? rewards[index] : 0;
}

template <Common::Message T>
void Request(Engine::World& world, T message) {
  SendToOtherSide(world, std::move(message));
}

}  // namespace

void GearInfoPopup::OnOpened() {
  const EquippedGear gear = GetData().Gear;
  const GearConfig& config = Need(Gears().GetGear(gear.Type), "There is no gear {}", gear.Type);
  const EquipType slot = config.EquipType;
  _name->SetText(ManagerFactory::Get<LocalizationManager>().GetLocalizedItem(config.NameKey));
  ShowRarity(*_rarity, gear.Rarity);
  _description->SetText(DescribeGear(config, gear.Rarity));
  _gear->SetData(gear);

  _buttons->SetActive(GetData().ShowButtons);
  _dismantleButton->Object().SetActive(GetDismantleReward(gear.Rarity) > 0);
  ShowButtons(GetData().IsEquippedSlotClick);
  Subscriptions += _equipButton->Clicked.Subscribe([this, gear, slot] {
    Request(*GetWorld(), PutOnEquipmentRequestNetworkMessage{slot, gear.Type, gear.Rarity});
    Close();
  });
  Subscriptions += _unequipButton->Clicked.Subscribe([this, slot] {
    Request(*GetWorld(), TakeOffEquipmentRequestNetworkMessage{slot});
    Close();
  });
  Subscriptions += _dismantleButton->Clicked.Subscribe([this] { Dismantle(); });

  // The server may answer an earlier request only now, so the buttons follow what the hero wears.
  EquipmentInventory& equipment = GetHeroEquipment(*GetWorld());
  Subscriptions += equipment.OnEquipmentItemsChange.Subscribe(
      [this, gear, slot, &equipment](EquipType changed, EquippedGear) {
        const EquippedGear* const worn = equipment.In(slot);
        if (changed == slot) ShowButtons(worn && *worn == gear);
      });
}

void GearInfoPopup::ShowButtons(bool isWorn) {
  _isSlotItem = isWorn;
  _equipButton->Object().SetActive(!isWorn);
  _unequipButton->Object().SetActive(isWorn);
}

void GearInfoPopup::Dismantle() {
  ManagerFactory::Get<UIManager>().Windows.Open<GearDismantlePopup>(
      {.Gear = GetData().Gear, .IsEquipSlot = _isSlotItem});
  Close();
}

void GearDismantlePopup::OnOpened() {
  _price = GetDismantleReward(GetData().Gear.Rarity);
  _gear->SetData(GetData().Gear);
  _reward->SetupView(ItemType::HardCurrency,
                     ManagerFactory::Get<SettingsManager>().GetIconByItemType(ItemType::HardCurrency),
                     _price);
  Subscriptions += _cancelButton->Clicked.Subscribe([this] { Close(); });
  Subscriptions += _dismantleButton->Clicked.Subscribe([this] { AskAgain(); });
}

void GearDismantlePopup::AskAgain() {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  ManagerFactory::Get<UIManager>().Windows.Open<ConfirmationPopup>(
      {.Title = localization.GetUIText("dismantle_confirm_header"),
       .Text = localization.GetUIText("dismantle_confirm_body"),
       .Answers = {{localization.GetUIText("dismantle_button"), [this] { Dismantle(); }},
                   {localization.GetUIText("cancel")}}});
}

void GearDismantlePopup::Dismantle() {
  const auto& [gear, isEquipSlot] = GetData();
  Request(*GetWorld(), DismantleGearRequestNetworkMessage{gear.Type, gear.Rarity, isEquipSlot});
  if (_price > 0) {
    ManagerFactory::Get<RewardAnimationManager>().CreateRewardAnimation(
        {ItemType::HardCurrency, _price}, _dismantleButton->Object(), DismantleIconCount);
  }
  const auto& statistics = ManagerFactory::Get<LocalStatisticManager>();
  ManagerFactory::Get<AnalyticsController>().SendEvent(
      GearDismantleParamContainer{.GearType = gear.Type,
                                  .RarityType = gear.Rarity,
                                  .SessionId = statistics.SessionId(),
                                  .InGameTime = statistics.InGameTime()});
  Close();
}

}  // namespace Varnholt::Client
