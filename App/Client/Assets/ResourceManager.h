#pragma once

#include <functional>
#include <string>
#include <unordered_map>

#include "App/Client/Assets/AddressableManager.h"
#include "App/Common/Services/DiContext.h"
#include "Engine/Scene/SceneObject.h"

namespace Varnholt::Client {

// Brings views of loaded prefabs into the scene and takes them away again. Views whose prefab has a
// MonoPoolableObject at its root come from the pool and go back to it; all others are made and destroyed.
class ResourceManager final : public Common::IManager {
 public:
  void Initialize(AddressableManager& addressableManager) { _addressableManager = &addressableManager; }

  bool HasResource(const std::string& key) const { return _addressableManager->HasResource(key); }
  void RequestResource(const std::string& key, AddressableManager::Completed completed) {
    _addressableManager->RequestResource(key, std::move(completed));
  }

  // The T at the root of a new view, with its services. Null when the prefab is not loaded or has no T.
  template <class T>
  T* Spawn(const std::string& key, Engine::SceneObject& parent, Common::DiContext* services = nullptr) {
    const Engine::AssetRef<Engine::Prefab> prefab = _addressableManager->GetPrefab<T>(key);
    return prefab ? SpawnObject(prefab, parent, services).template Find<T>() : nullptr;
  }
  // Does nothing for a view that is null or destroyed.
  void Despawn(const Engine::Ref<Engine::Component>& view);

  // Calls back once the material is there; if it cannot be loaded, never. Each material must be despawned.
  void SpawnMaterial(const std::string& key,
                     std::function<void(const Engine::AssetRef<Engine::Material>&)> completed);
  void DespawnMaterial(const std::string& key) { _addressableManager->ReleasePrefab(key); }

 private:
  Engine::SceneObject& SpawnObject(const Engine::AssetRef<Engine::Prefab>& prefab,
                                   Engine::SceneObject& parent, Common::DiContext* services);

  AddressableManager* _addressableManager = nullptr;
  // The prefab's key of each view that is not pooled, by the id of the view's object.
  std::unordered_map<int, std::string> _keys;
};

}  // namespace Varnholt::Client
