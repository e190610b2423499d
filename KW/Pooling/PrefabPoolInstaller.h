#pragma once

#include <vector>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Prefab.h"

namespace KW {

class PrefabPool;

struct PrefabPoolWarmUpData {
  static const Engine::Record& Description();

  Engine::AssetRef<Engine::Prefab> Prefab;
  int Count = 0;
};

// Stands in the scene and says where the free copies live and which are made ahead.
class PrefabPoolInstaller final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void InstallPool(PrefabPool& pool) const;

 private:
  Engine::Ref<Engine::SceneObject> _poolRoot;
  std::vector<PrefabPoolWarmUpData> _monoPrefabsWarmUpData;
};

}  // namespace KW
