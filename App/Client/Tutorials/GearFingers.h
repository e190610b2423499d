#pragma once

#include <string>

#include "App/Common/Items/EquipmentInventory.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

class GearInventorySlot;
class TutorialFingerView;

// The finger in the shop that points at a chest: "rare_chest_open_finger".
std::string GetChestFingerId(Common::RarityType chest);
// The finger that points at a piece of gear: "ProteinBar_Rare".
std::string GetGearFingerId(const Common::EquippedGear& gear);

// Names the finger of a slot after what lies in it.
class GearSlotTutorialSetter final : public Engine::Component {
 public:
  static const Engine::Record& Description();

 private:
  void OnCreated() override;
  void NameFinger();

  Engine::Ref<GearInventorySlot> _gearInventorySlot;
  Engine::Ref<TutorialFingerView> _tutorialFingerView;
  Engine::Subscription _slot;
};

}  // namespace Varnholt::Client
