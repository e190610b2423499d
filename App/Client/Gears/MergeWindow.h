#pragma once

#include <optional>
#include <vector>

#include "App/Client/Windows/WindowBase.h"
#include "App/Common/Items/EquipmentInventory.h"

namespace Engine {
class Button;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class GearInventorySlot;
class GearsInventory;

// Merges three pieces of the same gear into one of a better rarity.
class MergeWindow final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  void ShowGears();
  void Reset();
  void Choose(GearInventorySlot& chosen);
  void Describe(const Common::EquippedGear& gear);
  void Merge();

  Engine::Ref<GearsInventory> _gears;
  std::vector<Engine::Ref<GearInventorySlot>> _sourceSlots;
  Engine::Ref<GearInventorySlot> _resultSlot;
  Engine::Ref<Engine::Text> _effect, _description;
  Engine::Ref<Engine::SceneObject> _descriptionEmpty, _descriptionNonEmpty;
  Engine::Ref<Engine::Button> _mergeButton;

  // What would be merged now.
  std::optional<Common::EquippedGear> _source;
};

}  // namespace Varnholt::Client
