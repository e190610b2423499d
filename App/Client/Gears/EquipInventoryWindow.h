#pragma once

#include <vector>

#include "App/Client/Windows/WindowBase.h"
#include "App/Common/Items/EquipmentInventory.h"

namespace Engine {
class Button;
class RawImage;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class GearInventorySlot;
class GearsInventory;

// A slot of the hero, with what he wears in it or a hint at what belongs there.
class EquipmentSlot final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // Null for an empty slot.
  void SetData(const Common::EquippedGear* worn);
  Common::EquipType EquipType() const { return _equipType; }
  GearInventorySlot& Gear() const { return *_gear; }

 private:
  Common::EquipType _equipType = Common::EquipType::NeuralImplant;
  Engine::Ref<GearInventorySlot> _gear;
  Engine::Ref<Engine::SceneObject> _hint;
  Engine::Ref<Engine::Text> _name;
};

// What the hero wears, and the gear in his bag.
class EquipInventoryWindow final : public WindowBase {
 public:
  static const Engine::Record& Description();
  bool KeepsHeroBusy() const override { return true; }

 private:
  void OnOpened() override;
  void OnClosed() override;
  void ShowGears();

  // The hero in the skin that he wears.
  Engine::Ref<Engine::RawImage> _hero;
  std::vector<Engine::Ref<EquipmentSlot>> _equipmentSlots;
  Engine::Ref<GearsInventory> _gears;
  Engine::Ref<Engine::Button> _mergeButton;
  Engine::Ref<Engine::SceneObject> _mergeNotification;
};

}  // namespace Varnholt::Client
