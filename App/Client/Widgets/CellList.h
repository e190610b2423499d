#pragma once

#include <vector>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
class Prefab;
class Record;
}  // namespace Engine

namespace Varnholt::Client {

// Shows a cell for each thing of a list, below the object that it stands beside. Cells are used again, so
// each must take all that it shows from what it is filled with. Their names are "1", "2" and so on.
//
//   "VerticalGroup": {"Spacing": 20}, "CellList": {"Cell": "LanguageButton"}
//
//   _tools->Show<InventoryToolView>(tools, [&](InventoryToolView& view, ItemType tool) { view.SetData(tool);
//   });
class CellList final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  template <class T, class Items, class Fill>
  void Show(const Items& items, Fill fill) {
    size_t count = 0;
    for (const auto& item : items) fill(*Take(count++).FindInTree<T>(), item);
    HideFrom(count);
  }
  void Clear() { HideFrom(0); }

  template <class T>
  T& At(size_t index) const {
    return *_cells.at(index)->FindInTree<T>();
  }

 private:
  Engine::SceneObject& Take(size_t index);
  void HideFrom(size_t index);

  Engine::AssetRef<Engine::Prefab> _cell;
  std::vector<Engine::Ref<Engine::SceneObject>> _cells;
};

}  // namespace Varnholt::Client
