#include "App/Client/Tutorials/GearFingers.h"

#include <cctype>

#include "App/Client/Gears/GearInventorySlot.h"
#include "App/Client/Tutorials/TutorialFingerView.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(GearSlotTutorialSetter, _gearInventorySlot, _tutorialFingerView);

std::string GetChestFingerId(RarityType chest) {
  std::string rarity = Engine::EnumName(chest);
  std::transform(rarity.begin(), rarity.end(), rarity.begin(),
                 [](unsigned char letter) { return static_cast<char>(std::tolower(letter)); });
  return rarity + "_chest_open_finger";
}

std::string GetGearFingerId(const EquippedGear& gear) {
  return std::string(Engine::EnumName(gear.Type)) + "_" + Engine::EnumName(gear.Rarity);
}

void GearSlotTutorialSetter::OnCreated() {
  _slot = _gearInventorySlot->StateSet.Subscribe([this] { NameFinger(); });
  NameFinger();
}

void GearSlotTutorialSetter::NameFinger() {
  const std::optional<EquippedGear>& gear = _gearInventorySlot->Gear();
  _tutorialFingerView->SetId(gear ? GetGearFingerId(*gear) : "");
}

}  // namespace Varnholt::Client
