/*
 * Makes views from loaded prefabs and removes them again, after Initialize has set the
 * AddressableManager. SpawnObject chooses between the pool and a fresh instance, and _keys
 * remembers the prefab of each fresh one, so that Despawn can give it back.
 */
#include "App/Client/Assets/ResourceManager.h"

#include "Engine/Render/Models/Material.h"
#include "KW/Pooling/PrefabPool.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using Engine::SceneObject;

SceneObject& ResourceManager::SpawnObject(const Engine::AssetRef<Engine::Prefab>& prefab, SceneObject& parent,
                                          Common::DiContext* services) {
  SceneObject* view = nullptr;
  if (const auto* const pooled = prefab->Find<KW::MonoPoolableObject>()) {
    // The prefab is never given back, because the pool keeps free copies of it for the whole run.
    view = &KW::PrefabPool::InstanceGlobal().Spawn(*pooled, &parent).Object();
  } else {
    view = &prefab->Instantiate(parent);
    // Each view that is not pooled stands for one take of its prefab, which Despawn returns under
    // this key.
    _keys[view->Id()] = prefab.Key;
  }
  // Done at every spawn, so a view that comes from the pool gets the services of its present
  // caller.
  if (services) {
    for (const auto& component : view->Components()) {
      if (auto* const injectable = dynamic_cast<Common::IInjectable*>(component.get()))
        services->Inject(*injectable);
    }
  }
  return *view;
}

void ResourceManager::Despawn(const Engine::Ref<Engine::Component>& view) {
  if (!view) return;
  SceneObject& object = view->Object();
  // The same test as in SpawnObject, so a view leaves the way it came.
  if (auto* const pooled = object.Find<KW::MonoPoolableObject>()) {
    return KW::PrefabPool::InstanceGlobal().Despawn(pooled);
  }
  const auto found = _keys.find(object.Id());
  if (found != _keys.end()) {
    _addressableManager->ReleasePrefab(found->second);
    _keys.erase(found);
  } else {
    // The object is still destroyed below, but no prefab is given back for it.
    Common::EngineLoggerUtils::Error("ResourceManager", "{} was not spawned here", object.Path());
  }
  object.Destroy();
}

void ResourceManager::SpawnMaterial(
    const std::string& key, std::function<void(const Engine::AssetRef<Engine::Material>&)> completed) {
  _addressableManager->GetMaterial(key, [completed = std::move(completed)](const auto& material) {
    if (material) completed(material);
  });
}

}  // namespace Varnholt::Client
