#include "App/Client/Gears/MergeWindow.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Gears/GearInventorySlot.h"
#include "App/Client/Gears/GearTexts.h"
#include "App/Client/Gears/GearsInventory.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/GearMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/GameConfig.h"
#include "Configs/Gears/GearType.h"
#include "Configs/Lookup.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(MergeWindow, .Inherits<WindowBase>().Count("_sourceSlots", 1), _gears, _sourceSlots,
                        _resultSlot, _effect, _description, _descriptionEmpty, _descriptionNonEmpty,
                        _mergeButton);

namespace {

EquippedGear Better(const EquippedGear& gear) {
  return {gear.Type, static_cast<RarityType>(static_cast<int>(gear.Rarity) + 1)};
}

}  // namespace

void MergeWindow::OnOpened() {
  Subscriptions += _gears->Clicked.Subscribe([this](GearInventorySlot* cell) { Choose(*cell); });
  for (size_t i = 0; i < _sourceSlots.size(); ++i) {
    // A tap on gear that will be merged takes it back. Pale slots only show what is still missing.
    Subscriptions += _sourceSlots[i]->Clicked.Subscribe([this, i](const EquippedGear& gear) {
      if (i < _gears->GetItems(gear).size()) Reset();
    });
  }
  Subscriptions += _resultSlot->Clicked.Subscribe([this](const EquippedGear&) { Reset(); });
  Subscriptions += _mergeButton->Clicked.Subscribe([this] { Merge(); });
  FollowGears(*GetWorld(), Subscriptions, [this] { ShowGears(); });
  ShowGears();
}

void MergeWindow::ShowGears() {
  std::vector<GearSlotData> gears = CollectGears(GetHeroInventory(*GetWorld()));
  std::erase_if(gears, [](const GearSlotData& gear) { return gear.Gear.Rarity >= RarityType::Legendary; });
  _gears->Show(gears);
  Reset();
}

void MergeWindow::Reset() {
  _source.reset();
  _gears->UncheckAll();
  for (const Engine::Ref<GearInventorySlot>& slot : _sourceSlots) slot->SetData();
  _resultSlot->SetData();
  _descriptionEmpty->SetActive(true);
  _descriptionNonEmpty->SetActive(false);
  _mergeButton->SetInteractable(false);
}

void MergeWindow::Choose(GearInventorySlot& chosen) {
  Reset();
  const EquippedGear gear = *chosen.Gear();
  // The cell that the player has chosen comes first.
  std::vector<GearInventorySlot*> same = _gears->GetItems(gear);
  std::stable_partition(same.begin(), same.end(), [&](GearInventorySlot* cell) { return cell == &chosen; });
  for (size_t i = 0; i < _sourceSlots.size(); ++i) {
    const bool isThere = i < same.size();
    _sourceSlots[i]->SetData(gear, {.ShowsEquipType = false, .IsActive = isThere});
    if (isThere) same[i]->SetChecked(true);
  }
  const bool isComplete = same.size() >= _sourceSlots.size();
  _resultSlot->SetData(Better(gear), {.ShowsEquipType = false, .IsActive = isComplete});
  Describe(gear);
  if (isComplete) _source = gear;
  _mergeButton->SetDeal(fmt::format("{} {}", Engine::EnumName(gear.Type), Engine::EnumName(gear.Rarity)));
  _mergeButton->SetInteractable(isComplete);
}

void MergeWindow::Describe(const EquippedGear& gear) {
  const GearConfig& config =
      Need(ManagerFactory::Get<ConfigManager>().GetGameConfig().GearsConfig.GetGear(gear.Type),
           "There is no gear {}", gear.Type);
  const float next = GetShownBonus(config, Better(gear).Rarity);
  const std::string separator = Engine::Application::Current().GetLocalization().DecimalSeparator();
  const std::string more = FormatGearValue(
      config, Engine::FormatValue(next - GetShownBonus(config, gear.Rarity), "+0.#;-0.#", separator));
  _effect->SetText(ManagerFactory::Get<LocalizationManager>().GetLocalizedSmartString(
      "Items", config.EffectTitleKey, {more}));
  _description->SetText(
      DescribeGear(config, fmt::format("<nobr>{} ({})</nobr>", FormatGearValue(config, next), more)));
  _descriptionEmpty->SetActive(false);
  _descriptionNonEmpty->SetActive(true);
}

void MergeWindow::Merge() {
  if (!_source) return;
  SendToOtherSide(*GetWorld(), GearMergeRequestNetworkMessage{_source->Type, _source->Rarity});
  Reset();
}

}  // namespace Varnholt::Client
