/*
 * Registers prefabs as a kind of asset and builds each one as two trees: the source as read, and a
 * copy that the registered steps then change.
 */
#include "Engine/Scene/Prefab.h"

#include "Engine/Assets/Assets.h"

namespace Engine {
namespace {

// A static within a function is built on first use, so a step can register from another file's
// initializer.
std::vector<PrefabStep>& AllSteps() {
  static std::vector<PrefabStep> steps;
  return steps;
}

const bool arePrefabsRegistered = RegisterAssetKind<Prefab>(
    "prefabs",
    [](Assets& assets, const std::filesystem::path& file) { return std::make_shared<Prefab>(assets, file); });

}  // namespace

bool RegisterPrefabStep(PrefabStep step) {
  AllSteps().push_back(step);
  return true;
}

Prefab::Prefab(Assets& assets, const std::filesystem::path& file)
    : _source(ReadPrefab(assets, file)), _template(CopyTree(*_source.Root)) {
  for (const PrefabStep step : AllSteps()) step(*_template);
}

}  // namespace Engine
