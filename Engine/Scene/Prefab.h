#pragma once

#include <memory>
#include <string_view>

#include "Engine/Scene/PrefabReader.h"

namespace Engine {

// A copy of the tree below `original`, apart from any scene: the same names, places, components and described
// fields. References into the tree point into the copy. What a field shares, such as assets, stays shared.
std::unique_ptr<SceneObject> CopyTree(const SceneObject& original);

// A tree of nodes with components, read once from Content/prefabs, of which any number of copies are made.
class Prefab : public std::enable_shared_from_this<Prefab> {
 public:
  static constexpr std::string_view AssetKind = "Prefab";

  // Throws with all mistakes of the file, each with its line, node and field.
  Prefab(Assets& assets, const std::filesystem::path& file);

  // The tree that is copied. None of its hooks ever run.
  const SceneObject& Template() const { return *_template; }
  // The same tree before it was prepared for copying, for prefabs that contain this one.
  const PrefabTree& Source() const { return _source; }
  // The component on the root that is a T, or null.
  template <class T>
  T* Find() const {
    return _template->Find<T>();
  }

  // A new copy below the parent. Below an active parent its OnCreated and OnEnabled run inside the call.
  SceneObject& Instantiate(SceneObject& parent) const { return parent.AddChild(CopyTree(*_template)); }

 private:
  const PrefabTree _source;
  std::unique_ptr<SceneObject> _template;
};

// Runs once on the tree of each prefab, before the first copy is made, to prepare what all copies share. It
// may replace components by others. What it throws counts as a mistake of the file.
using PrefabStep = void (*)(SceneObject& root);
bool RegisterPrefabStep(PrefabStep step);

}  // namespace Engine
