#include "App/Client/Gears/GearInventorySlot.h"

#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Slab.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(EquipmentTypeSlot, _background, _icon, _icons);
DESCRIBE_COMPONENT(GearInventorySlot, _filled, _checked, _notification, _background, _opacity, _icon,
                   _equipType, _button);

namespace {

constexpr float PaleOpacity = 0.3f;

void Paint(Engine::Slab& slab, const Engine::Color& color) {
  slab.SetColor(color);
  slab.SetLipColor(Engine::Color(color * glm::vec4(0.72f, 0.72f, 0.76f, 1)));
}

}  // namespace

void EquipmentTypeSlot::SetData(EquipType slot, RarityType rarity) {
  const RaritiesSettings& rarities =
      ManagerFactory::Get<SettingsManager>().GetGameSettings().RaritiesSettings;
  _icon->SetSprite(Need(FindIn(_icons, slot), "No icon for {}", slot));
  _background->SetColor(Need(rarities.GetRaritySettings(rarity), "No settings for {}", rarity).IconColor);
}

void GearInventorySlot::OnCreated() {
  _clicks = _button->Clicked.Subscribe([this] {
    if (_gear) Clicked.Publish(*_gear);
  });
}

void GearInventorySlot::SetData() {
  _gear.reset();
  _filled->SetActive(false);
  SetChecked(false);
  StateSet.Publish();
}

void GearInventorySlot::SetData(const EquippedGear& gear, const GearSlotLook& look) {
  const SettingsManager& settings = ManagerFactory::Get<SettingsManager>();
  const RaritySettings& rarity =
      Need(settings.GetGameSettings().RaritiesSettings.GetRaritySettings(gear.Rarity), "No settings for {}",
           gear.Rarity);
  const GearConfig* const config =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().GearsConfig.GetGear(gear.Type);
  _gear = gear;
  _filled->SetActive(true);
  _opacity->SetAlpha(look.IsActive ? 1 : PaleOpacity);
  Paint(*_background, rarity.Color);
  _icon->SetSprite(settings.GetIconByItemType(static_cast<ItemType>(gear.Type)));
  _equipType->Object().SetActive(look.ShowsEquipType && config);
  if (config) _equipType->SetData(config->EquipType, gear.Rarity);
  _notification->SetActive(look.IsNotification);
  SetChecked(false);
  StateSet.Publish();
}

void GearInventorySlot::SetChecked(bool isChecked) {
  _checked->SetActive(isChecked);
}

}  // namespace Varnholt::Client
