#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Core/TypeName.h"
#include "Engine/Scene/Prefab.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Engine {
class Material;
}

namespace Varnholt::Client {

// The assets that the game has asked for. They are asked for ahead and taken when they are needed, so that
// nothing has to wait for a file while the map is played.
//
// 1. An asset is loaded once, for however many ask. A load that has failed is forgotten: the next
//    request starts a new one.
// 2. What was taken leaves when everyone has given it back; what nobody has taken yet stays.
class AddressableManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  using Completed = std::function<void(const std::string& key)>;

  // Calls back when the load is over, well or not: inside this call if the asset is there already.
  void RequestResource(const std::string& key, Completed completed = nullptr);
  // Whether the asset is loaded and can be taken at once.
  bool HasResource(const std::string& key) { return FindLoaded(key) != nullptr; }

  // Takes the prefab. None when it is not there or has no T at its root.
  template <class T>
  Engine::AssetRef<Engine::Prefab> GetPrefab(const std::string& key) {
    Resource* const resource = FindLoaded(key);
    if (!resource) return {};
    Engine::AssetRef<Engine::Prefab> prefab = resource->Load->Get<Engine::Prefab>();
    if (!prefab || !prefab->Find<T>()) {
      Common::EngineLoggerUtils::Error("AddressableManager", "{} needs a {} at its root", key,
                                       Engine::ShortTypeName(typeid(T)));
      return {};
    }
    ++resource->Takes;
    return prefab;
  }
  // Asks for the material and takes it. None when it cannot be loaded.
  void GetMaterial(const std::string& key,
                   std::function<void(const Engine::AssetRef<Engine::Material>&)> completed);
  // Gives back a prefab or a material that was taken.
  void ReleasePrefab(const std::string& key);

  // The loads go on, but those who wait for them are forgotten.
  void Reset() override;

 private:
  struct Resource {
    std::shared_ptr<Engine::AssetLoad> Load;
    std::vector<Completed> Waiting;
    int Takes = 0;
  };

  void Complete(const Engine::AssetLoad& load);
  Resource* FindLoaded(const std::string& key);

  std::unordered_map<std::string, Resource> _resources;
};

}  // namespace Varnholt::Client
