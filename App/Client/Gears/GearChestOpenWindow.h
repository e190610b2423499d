#pragma once

#include "App/Client/Windows/WindowBase.h"
#include "App/Common/Items/EquipmentInventory.h"
#include "Engine/Motion/Tween.h"

namespace Engine {
class AudioSource;
class Button;
class CanvasGroup;
class Image;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class Confetti;
class GearInventorySlot;
class LightRays;

struct GearChestOpenData {
  int ChestConfigId = 0;
  // What the chest held.
  Common::EquippedGear Gear;
};

// A stage of its own: a chest of gear waits for a tap, trembles, springs open and gives what it held. The
// opening cannot be skipped.
class GearChestOpenWindow final : public WindowWith<GearChestOpenData> {
 public:
  static const Engine::Record& Description();

 private:
  enum class State { Start, Transition, Reward };

  void OnOpened() override;
  void OnClosed() override;
  void OnCloseClicked() override { OnTapped(); }
  void OnTapped();
  void ShowChest();
  void ShowGear();
  void SetStage();

  void OpenChest();
  Engine::Tween Invite() const;
  Engine::Tween Tremble() const;
  Engine::Tween SpringOpen();
  Engine::Tween GiveGear() const;
  Engine::Tween LeaveGearAlone() const;
  Engine::Tween MoveGear(float height, const Engine::Ease& ease) const;

  Engine::Ref<Engine::Button> _tapToContinueButton;
  Engine::Ref<Engine::SceneObject> _tapToOpenText, _tapToContinueText;
  // The chest with all that belongs to it, and the part of it that trembles.
  Engine::Ref<Engine::SceneObject> _chest, _shaken;
  // Light that comes out of its cracks.
  Engine::Ref<Engine::SceneObject> _halo;
  Engine::Ref<Engine::Image> _chestIconClosed, _chestIconOpened;
  Engine::Ref<Engine::Text> _chestName;
  Engine::Ref<Engine::CanvasGroup> _chestNameGroup;
  Engine::Ref<Engine::SceneObject> _itemInfo, _itemInfoDescription;
  Engine::Ref<GearInventorySlot> _item;
  Engine::Ref<Engine::SceneObject> _glow;
  Engine::Ref<LightRays> _rays;
  Engine::Ref<Engine::Text> _itemRarity, _itemName, _itemDescription;
  Engine::Ref<Confetti> _confetti;
  Engine::Ref<Engine::CanvasGroup> _flash;
  Engine::Ref<Engine::AudioSource> _trembleSound, _openSound;
  int _vibrato = 90;
  float _shakeValue = 20;
  // The chest stands low to make room for the gear that rises out of it. The gear comes to its final height
  // once the chest is gone.
  float _chestHeight = -400, _itemHeight = 330, _finalItemHeight = 130;

  State _state = State::Start;
  Engine::Tween _sequence;
};

}  // namespace Varnholt::Client
