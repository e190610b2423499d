/*
 * Makes the names of the tutorial fingers for chests and gear, and keeps the finger of a gear slot
 * named after what the slot holds. The names must match exactly, so these functions are the place
 * to build them.
 */
#include "App/Client/Tutorials/GearFingers.h"

#include "App/Client/Gears/GearInventorySlot.h"
#include "App/Client/Tutorials/TutorialFingerView.h"
#include "Configs/Gears/GearType.h"
#include "Engine/Scene/ComponentClass.h"
#include "Vocabulary/LowerCaseName.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(GearSlotTutorialSetter, _gearInventorySlot, _tutorialFingerView);

std::string GetChestFingerId(RarityType chest) {
  return LowerCaseName(chest) + "_chest_open_finger";
}

std::string GetGearFingerId(const EquippedGear& gear) {
  return std::string(Engine::EnumName(gear.Type)) + "_" + Engine::EnumName(gear.Rarity);
}

void GearSlotTutorialSetter::OnCreated() {
  _slot = _gearInventorySlot->StateSet.Subscribe([this] { NameFinger(); });
  // Named once at the start as well, for gear that was in the slot before the subscription.
  NameFinger();
}

void GearSlotTutorialSetter::NameFinger() {
  const std::optional<EquippedGear>& gear = _gearInventorySlot->Gear();
  _tutorialFingerView->SetId(gear ? GetGearFingerId(*gear) : "");
}

}  // namespace Varnholt::Client
