#pragma once

#include <concepts>
#include <deque>
#include <stdexcept>
#include <unordered_map>

#include "Engine/Core/TypeName.h"
#include "Engine/Scene/Prefab.h"
#include "KW/Pooling/MonoPoolableObject.h"

namespace KW {

// Copies of templates that are given back instead of destroyed. Each template has its own, and the one that
// has been free the longest goes first.
class PrefabPool {
 public:
  // The one that the whole game shares.
  static PrefabPool& InstanceGlobal();

  // Free copies live below the root. It must be active, or their OnCreated would not have run.
  void Initialize(Engine::SceneObject& root) { _root = root; }
  // Makes copies ahead.
  void Install(const MonoPoolableObject& prefab, int count);

  // Places the object below the parent, or below the scene's root. Its local place is that of its last use,
  // or the template's.
  template <std::derived_from<MonoPoolableObject> T>
  T& Spawn(const T& prefab, Engine::SceneObject* parent = nullptr) {
    return static_cast<T&>(SpawnObject(prefab, parent));
  }
  // The prefab stays loaded as long as there are copies.
  template <std::derived_from<MonoPoolableObject> T>
  T& Spawn(const Engine::Prefab& prefab, Engine::SceneObject* parent = nullptr) {
    const T* const original = prefab.Find<T>();
    if (!original)
      throw std::runtime_error(prefab.Template().Name() + " has no " + Engine::ShortTypeName(typeid(T)));
    T& instance = Spawn(*original, parent);
    Keep(prefab);
    return instance;
  }
  // Nothing happens for none, for what is destroyed, and for what this pool has not handed out.
  void Despawn(const Engine::Ref<MonoPoolableObject>& instance);

  // Destroy the free copies of one template, or of all.
  void Clear(const MonoPoolableObject& prefab);
  void ClearAll();

 private:
  struct Copies {
    // The parent of the free copies, named like the template.
    Engine::Ref<Engine::SceneObject> Holder;
    std::deque<Engine::Ref<MonoPoolableObject>> Free;
  };

  MonoPoolableObject& SpawnObject(const MonoPoolableObject& prefab, Engine::SceneObject* parent);
  void Keep(const Engine::Prefab& prefab);
  Copies& CopiesOf(const MonoPoolableObject& prefab);
  static MonoPoolableObject& MakeCopy(const MonoPoolableObject& prefab, Copies& copies);
  static void TakeBack(MonoPoolableObject& instance, Copies& copies);
  static void Clear(Copies& copies);

  Engine::Ref<Engine::SceneObject> _root;
  // The copies of each template, by the id of its object.
  std::unordered_map<int, Copies> _copies;
  // For each object in use, by its id, the id of its template.
  std::unordered_map<int, int> _templates;
};

}  // namespace KW
