/*
 * Keeps one entry per key with its load, the callbacks that wait for it and the number of takes.
 * RequestResource starts a load or joins one under way, and Complete then serves those who wait.
 * GetPrefab and GetMaterial count a take, and ReleasePrefab drops the entry with the last one.
 */
#include "App/Client/Assets/AddressableManager.h"

#include <utility>

#include "Engine/App/Application.h"
#include "Engine/Render/Models/Material.h"

namespace Varnholt::Client {

using Common::EngineLoggerUtils;
using Engine::AssetRef;

void AddressableManager::RequestResource(const std::string& key, Completed completed) {
  if (HasResource(key)) {
    if (completed) completed(key);
    return;
  }
  Resource& resource = _resources[key];
  if (completed) resource.Waiting.push_back(std::move(completed));
  if (resource.Load) return;
  resource.Load = Engine::Application::Current().GetAssets().Load(
      key, [this](const Engine::AssetLoad& load) { Complete(load); });
}

void AddressableManager::Complete(const Engine::AssetLoad& load) {
  // Copied, because erasing the entry below may free the load.
  const std::string key = load.Key();
  // Moved out first, so that a callback can request assets without changing the list that is
  // walked here.
  const std::vector<Completed> waiting = std::exchange(_resources[key].Waiting, {});
  if (load.Status() == Engine::LoadStatus::Failed) {
    EngineLoggerUtils::Error("AddressableManager", "Handle failed: {}", load.Error());
    // Erased before the callbacks run, so one that asks again starts a new load.
    _resources.erase(key);
  }
  for (const Completed& completed : waiting) {
    Engine::Guard("AddressableManager", [&] { completed(key); });
  }
}

AddressableManager::Resource* AddressableManager::FindLoaded(const std::string& key) {
  const auto found = _resources.find(key);
  const bool isLoaded =
      found != _resources.end() && found->second.Load->Status() == Engine::LoadStatus::Succeeded;
  return isLoaded ? &found->second : nullptr;
}

void AddressableManager::GetMaterial(const std::string& key,
                                     std::function<void(const AssetRef<Engine::Material>&)> completed) {
  RequestResource(key, [this, completed = std::move(completed)](const std::string& loaded) {
    // Looked up again, because this also runs after a failed load, whose entry is gone.
    Resource* const resource = FindLoaded(loaded);
    const AssetRef<Engine::Material> material =
        resource ? resource->Load->Get<Engine::Material>() : AssetRef<Engine::Material>();
    if (material) ++resource->Takes;
    completed(material);
  });
}

void AddressableManager::ReleasePrefab(const std::string& key) {
  const auto found = _resources.find(key);
  if (found == _resources.end() || found->second.Takes == 0) {
    return EngineLoggerUtils::Error("AddressableManager", "{} was given back, but nobody has taken it", key);
  }
  // Two takes need two releases before the entry goes.
  if (--found->second.Takes == 0) _resources.erase(found);
}

void AddressableManager::Reset() {
  for (auto& [key, resource] : _resources) resource.Waiting.clear();
}

}  // namespace Varnholt::Client
