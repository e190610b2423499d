#pragma once

#include "App/Client/Windows/WindowBase.h"
#include "App/Common/Items/EquipmentInventory.h"

namespace Engine {
class Button;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class GearInventorySlot;
class ResourceItemView;

struct GearInfoData {
  Common::EquippedGear Gear;
  // Whether the gear can be put on, taken off and taken apart from here.
  bool ShowButtons = true;
  // Whether the player has tapped the piece that the hero wears.
  bool IsEquippedSlotClick = false;
};

// What a piece of gear does. It can be put on, taken off and taken apart.
class GearInfoPopup final : public WindowWith<GearInfoData> {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  void ShowButtons(bool isWorn);
  void Dismantle();

  Engine::Ref<Engine::Text> _name, _rarity, _description;
  Engine::Ref<GearInventorySlot> _gear;
  Engine::Ref<Engine::SceneObject> _buttons;
  Engine::Ref<Engine::Button> _equipButton, _unequipButton, _dismantleButton;

  bool _isSlotItem = false;
};

struct GearDismantleData {
  Common::EquippedGear Gear;
  bool IsEquipSlot = false;
};

// Tells what a piece of gear is worth, and asks twice before it is gone.
class GearDismantlePopup final : public WindowWith<GearDismantleData> {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  void AskAgain();
  void Dismantle();

  Engine::Ref<GearInventorySlot> _gear;
  Engine::Ref<ResourceItemView> _reward;
  Engine::Ref<Engine::Button> _cancelButton, _dismantleButton;

  int _price = 0;
};

}  // namespace Varnholt::Client
