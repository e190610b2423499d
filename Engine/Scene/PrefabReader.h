#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "Engine/Core/OrderedMap.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {

class Assets;

// What the file of a prefab says.
struct PrefabTree {
  std::unique_ptr<SceneObject> Root;
  // The nodes that other prefabs may name when they contain this one, counted as SceneObject::Subtree() does.
  OrderedMap<std::string, size_t> Published;
};

// Throws with all mistakes of the file, each with its line, node and field.
PrefabTree ReadPrefab(Assets& assets, const std::filesystem::path& file);

}  // namespace Engine
