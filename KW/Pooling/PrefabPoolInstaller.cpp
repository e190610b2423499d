#include "KW/Pooling/PrefabPoolInstaller.h"

#include "Engine/Core/Log.h"
#include "Engine/Scene/ComponentClass.h"
#include "KW/Pooling/PrefabPool.h"

namespace KW {

DESCRIBE_WITH(PrefabPoolWarmUpData, .Optional("Prefab"), Prefab, Count);
DESCRIBE_COMPONENT(PrefabPoolInstaller, _poolRoot, _monoPrefabsWarmUpData);

void PrefabPoolInstaller::InstallPool(PrefabPool& pool) const {
  pool.Initialize(*_poolRoot);
  for (const PrefabPoolWarmUpData& data : _monoPrefabsWarmUpData) {
    if (!data.Prefab) continue;
    if (const MonoPoolableObject* const prefab = data.Prefab->Find<MonoPoolableObject>()) {
      pool.Install(*prefab, data.Count);
    } else {
      Engine::Log::Error("The prefab {} is not made for a pool", data.Prefab.Key);
    }
  }
}

}  // namespace KW
