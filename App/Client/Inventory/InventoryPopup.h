#pragma once

#include <vector>

#include "App/Client/Windows/WindowBase.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Button;
class Image;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
class Inventory;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

class CellList;

// A tool of the hero, and what the workbench asks for the next one.
class InventoryToolView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(Common::ItemType tool, const Common::Inventory& inventory);
  Engine::Signal<>& Clicked() const;

 private:
  Engine::Ref<Engine::Text> _toolName, _toolLevel, _nextToolLevel;
  Engine::Ref<Engine::Image> _toolIcon;
  Engine::Ref<Engine::SceneObject> _requirementPanel, _maxPanel;
  Engine::Ref<CellList> _requirements;
  Engine::Ref<Engine::Button> _button;
};

// What the hero carries. The popup closes when he is hurt.
class InventoryPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  void ShowTools();
  void ShowItems();
  void OnAmountChanged(Common::ItemType item, int amount);
  // The camera visits the nearest workbench for this tool.
  void ShowWorkbench(Common::ItemType tool);

  Engine::Ref<CellList> _tools, _items;

  Common::Inventory* _inventory = nullptr;
  std::vector<Common::ItemType> _shownItems;
};

}  // namespace Varnholt::Client
