#pragma once

#include <map>
#include <optional>

#include "App/Common/Items/EquipmentInventory.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Button;
class CanvasGroup;
class Image;
class Record;
class SceneObject;
class Slab;
}  // namespace Engine

namespace Varnholt::Client {

// The badge that tells where a piece of gear is worn, in the colour of its rarity.
class EquipmentTypeSlot final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(Common::EquipType slot, Common::RarityType rarity);

 private:
  Engine::Ref<Engine::Slab> _background;
  Engine::Ref<Engine::Image> _icon;
  std::map<Common::EquipType, Engine::AssetRef<Engine::Sprite>> _icons;
};

struct GearSlotLook {
  bool ShowsEquipType = true;
  // Pale gear is missing, or will come out of a merge.
  bool IsActive = true;
  // Whether a mark tells that the gear can be merged.
  bool IsNotification = false;
};

// Room for one piece of gear.
class GearInventorySlot final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // An empty slot never publishes this.
  Engine::Signal<Common::EquippedGear> Clicked{"Gear"};
  // The slot has got other gear, or has been emptied.
  Engine::Signal<> StateSet{"Gear slot"};

  // Empties the slot.
  void SetData();
  void SetData(const Common::EquippedGear& gear, const GearSlotLook& look = {});
  void SetChecked(bool isChecked);

  const std::optional<Common::EquippedGear>& Gear() const { return _gear; }

 private:
  void OnCreated() override;

  Engine::Ref<Engine::SceneObject> _filled, _checked, _notification;
  Engine::Ref<Engine::Slab> _background;
  Engine::Ref<Engine::CanvasGroup> _opacity;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<EquipmentTypeSlot> _equipType;
  Engine::Ref<Engine::Button> _button;

  std::optional<Common::EquippedGear> _gear;
  Engine::Subscription _clicks;
};

}  // namespace Varnholt::Client
