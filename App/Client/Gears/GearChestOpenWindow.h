#pragma once

#include "App/Client/Windows/WindowBase.h"
#include "App/Common/Items/EquipmentInventory.h"
#include "Engine/Motion/Tween.h"

namespace Engine {
class Button;
class Image;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class GearInventorySlot;

struct GearChestOpenData {
  int ChestConfigId = 0;
  // What was in it.
  Common::EquippedGear Gear;
};

// A chest of gear waits for a tap, shakes, springs open and gives what it held. The opening cannot be
// skipped.
class GearChestOpenWindow final : public WindowWith<GearChestOpenData> {
 public:
  static const Engine::Record& Description();

 private:
  enum class State { Start, Transition, Reward };

  void OnOpened() override;
  void OnClosed() override { _sequence.Kill(); }
  void OnTapped();
  void ShowChest();
  void ShowGear();
  void OpenChest();

  Engine::Ref<Engine::Button> _tapToContinueButton;
  Engine::Ref<Engine::SceneObject> _tapToOpenText, _tapToContinueText;
  Engine::Ref<Engine::SceneObject> _chest, _glow;
  Engine::Ref<Engine::Image> _chestIconClosed, _chestIconOpened;
  Engine::Ref<Engine::Text> _chestName;
  Engine::Ref<Engine::SceneObject> _itemInfo, _itemInfoDescription;
  Engine::Ref<GearInventorySlot> _item;
  Engine::Ref<Engine::Text> _itemRarity, _itemName, _itemDescription;
  int _vibrato = 90;
  float _shakeValue = 20;
  // The chest makes room for what rises out of it.
  float _chestWay = -300, _itemWay = 260;

  State _state = State::Start;
  Engine::Tween _sequence;
};

}  // namespace Varnholt::Client
