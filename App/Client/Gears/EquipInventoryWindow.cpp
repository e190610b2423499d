#include "App/Client/Gears/EquipInventoryWindow.h"

#include <algorithm>

#include "App/Client/Gears/GearInfoPopup.h"
#include "App/Client/Gears/GearInventorySlot.h"
#include "App/Client/Gears/GearsInventory.h"
#include "App/Client/Gears/MergeWindow.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Skins/SkinRenderView.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Skins/SkinsConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(EquipmentSlot, _equipType, _gear, _hint, _name);
DESCRIBE_COMPONENT_WITH(EquipInventoryWindow, .Inherits<WindowBase>(), _hero, _equipmentSlots, _gears,
                        _mergeButton, _mergeNotification);

void EquipmentSlot::SetData(const EquippedGear* worn) {
  _hint->SetActive(!worn);
  _name->Object().SetActive(worn);
  if (!worn) return _gear->SetData();
  _gear->SetData(*worn);
  _name->SetText(
      ManagerFactory::Get<LocalizationManager>().GetLocalizedItem(static_cast<ItemType>(worn->Type)));
}

void EquipInventoryWindow::OnOpened() {
  WindowsManager& windows = ManagerFactory::Get<UIManager>().Windows;
  Subscriptions += _mergeButton->Clicked.Subscribe([&windows] { windows.Open<MergeWindow>(); });
  Subscriptions += _gears->Clicked.Subscribe(
      [&windows](const GearInventorySlot* cell) { windows.Open<GearInfoPopup>({.Gear = *cell->Gear()}); });
  for (const Engine::Ref<EquipmentSlot>& slot : _equipmentSlots) {
    Subscriptions += slot->Gear().Clicked.Subscribe([&windows](const EquippedGear& worn) {
      windows.Open<GearInfoPopup>({.Gear = worn, .IsEquippedSlotClick = true});
    });
  }
  FollowGears(*GetWorld(), Subscriptions, [this] { ShowGears(); });
  ShowGears();
  if (const SkinConfig* const skin =
          GetWorld()->Single<C_SkinsConfig>().Config->GetSkinConfig(GetWorld()->Single<C_Skins>().SelectedId))
    _hero->SetTexture(SkinStage().Show(*GetWorld(), *skin));
}

void EquipInventoryWindow::OnClosed() {
  SkinStage().Hide();
}

void EquipInventoryWindow::ShowGears() {
  const EquipmentInventory& equipment = GetHeroEquipment(*GetWorld());
  const GearsConfig& known = ManagerFactory::Get<ConfigManager>().GetGameConfig().GearsConfig;
  for (const Engine::Ref<EquipmentSlot>& slot : _equipmentSlots) {
    // The save may hold gear that this version of the game does not know.
    const EquippedGear* const worn = equipment.In(slot->EquipType());
    slot->SetData(worn && known.GetGear(worn->Type) ? worn : nullptr);
  }
  // Gear that the hero wears can be merged, too.
  const std::vector<GearSlotData> gears = CollectGears(GetHeroInventory(*GetWorld()));
  _mergeNotification->SetActive(
      std::any_of(gears.begin(), gears.end(), [](const GearSlotData& gear) { return gear.CanBeMerged; }));
  _gears->Show(WithoutEquipment(gears, equipment));
}

}  // namespace Varnholt::Client
