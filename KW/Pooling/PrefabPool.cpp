#include "KW/Pooling/PrefabPool.h"

#include <stdexcept>
#include <utility>

#include "Engine/Core/Log.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Scene/Scene.h"

namespace KW {

using Engine::SceneObject;

namespace {

// Lies beside the free copies and goes with them.
class KeptPrefab final : public Engine::Component {
 public:
  explicit KeptPrefab(std::shared_ptr<const Engine::Prefab> prefab) : _prefab(std::move(prefab)) {}

 private:
  std::shared_ptr<const Engine::Prefab> _prefab;
};

}  // namespace

PrefabPool& PrefabPool::InstanceGlobal() {
  static PrefabPool pool;
  return pool;
}

PrefabPool::Copies& PrefabPool::CopiesOf(const MonoPoolableObject& prefab) {
  if (!_root) throw std::runtime_error("PrefabPool is not initialized !");
  Copies& copies = _copies[prefab.Object().Id()];
  if (!copies.Holder) copies.Holder = _root->AddChild(prefab.Object().Name());
  return copies;
}

void PrefabPool::Keep(const Engine::Prefab& prefab) {
  SceneObject& holder = *CopiesOf(*prefab.Find<MonoPoolableObject>()).Holder;
  if (!holder.Find<KeptPrefab>()) holder.Add<KeptPrefab>(prefab.shared_from_this());
}

void PrefabPool::Install(const MonoPoolableObject& prefab, int count) {
  Copies& copies = CopiesOf(prefab);
  for (int i = 0; i < count; ++i) TakeBack(MakeCopy(prefab, copies), copies);
}

MonoPoolableObject& PrefabPool::SpawnObject(const MonoPoolableObject& prefab, SceneObject* parent) {
  const int templateId = prefab.Object().Id();
  if (!_copies.contains(templateId)) Install(prefab, 1);
  Copies& copies = CopiesOf(prefab);

  // Others may have destroyed some of the free copies.
  MonoPoolableObject* instance = nullptr;
  while (!instance && !copies.Free.empty()) {
    instance = copies.Free.front().Get();
    copies.Free.pop_front();
  }
  if (!instance) instance = &MakeCopy(prefab, copies);
  SceneObject& object = instance->Object();
  _templates[object.Id()] = templateId;
  ++instance->_binding;
  Engine::Guard(object.Name(), [&] { instance->OnSpawned(); });
  object.SetParent(parent ? *parent : object.GetScene().Root());
  return *instance;
}

void PrefabPool::Despawn(const Engine::Ref<MonoPoolableObject>& instance) {
  if (!instance) return;
  const auto found = _templates.find(instance->Object().Id());
  if (found == _templates.end()) return Engine::Log::Warning("Despawnable object has no pool id");
  Copies& copies = _copies[found->second];
  _templates.erase(found);
  TakeBack(*instance, copies);
  if (instance && copies.Holder) instance->Object().SetParent(*copies.Holder);
}

void PrefabPool::TakeBack(MonoPoolableObject& instance, Copies& copies) {
  copies.Free.push_back(instance);
  ++instance._binding;
  Engine::Guard(instance.Object().Name(), [&] { instance.OnDespawned(); });
}

MonoPoolableObject& PrefabPool::MakeCopy(const MonoPoolableObject& prefab, Copies& copies) {
  return *copies.Holder->AddChild(Engine::CopyTree(prefab.Object())).Find<MonoPoolableObject>();
}

void PrefabPool::Clear(const MonoPoolableObject& prefab) {
  const auto found = _copies.find(prefab.Object().Id());
  if (found != _copies.end()) Clear(found->second);
}

void PrefabPool::ClearAll() {
  for (auto& [templateId, copies] : _copies) Clear(copies);
}

void PrefabPool::Clear(Copies& copies) {
  for (const Engine::Ref<MonoPoolableObject>& instance : std::exchange(copies.Free, {})) {
    if (instance) instance->Object().Destroy();
  }
}

}  // namespace KW
