#pragma once

#include <string>

#include "Engine/Core/Ref.h"
#include "Engine/Ecs/Query.h"
#include "Engine/Ecs/SystemGroup.h"

namespace Engine {

// Entities with their components, and the systems that work on them.
//
// 1. Everything may be changed at any time, also inside a query's loop.
// 2. What is asked of the null entity, a dead one, or one of another world is answered like "absent".
// 3. A component keeps its address until it is removed; the elements of a buffer move when the buffer grows.
// 4. A destroyed entity keeps its clean-up components, as a shell, until the last of them is removed.
//
// Callbacks that may come late hold a Ref<World>. A world must not be destroyed inside its own update.
class World final : public Referable {
 public:
  World(std::string name, const Clock& clock);
  ~World() override;

  const std::string& Name() const { return _name; }
  const Clock& GetClock() const { return _clock; }

  // The name is for logs and dumps.
  Entity Create(std::string name);
  void Destroy(Entity entity) { _entities.Destroy(entity); }
  bool IsAlive(Entity entity) const { return _entities.IsAlive(entity); }
  // Alive or a shell.
  bool Exists(Entity entity) const { return _entities.Exists(entity); }
  const std::string& NameOf(Entity entity) const { return _entities.Name(entity); }
  void SetName(Entity entity, std::string name) { _entities.SetName(entity, std::move(name)); }

  // Sees to it that the entity has the component: what is there stays as it is. Null when the entity is dead.
  template <class T>
  Content<T>* Add(Entity entity);
  // Adds it, or replaces its value; whether it is on stays as it is. Null when the entity is dead.
  template <class T>
  Content<T>* Add(Entity entity, Content<T> value);
  // The same for a class component: this very object becomes the component.
  template <ClassComponent T, std::same_as<std::shared_ptr<T>> Pointer>
  T* Add(Entity entity, Pointer object);

  // Null when absent.
  template <class T>
  Content<T>* Get(Entity entity) {
    return ContentOf<T>(_entities.Find(entity, ComponentOf<T>()));
  }
  // For what must be there: an error names the entity and the component.
  template <class T>
  Content<T>& At(Entity entity) {
    return *ContentOf<T>(FindOrThrow(entity, ComponentOf<T>()));
  }
  // A class component to hold on to, for whoever works on it while it may be replaced. Null when absent.
  template <ClassComponent T>
  std::shared_ptr<T> Share(Entity entity) {
    void* const stored = _entities.Find(entity, ComponentOf<T>());
    return stored ? *static_cast<std::shared_ptr<T>*>(stored) : nullptr;
  }

  // On or off.
  template <class T>
  bool Has(Entity entity) const {
    return _entities.Find(entity, ComponentOf<T>()) != nullptr;
  }
  template <class T>
  bool IsEnabled(Entity entity) const {
    return _entities.IsEnabled(entity, ComponentOf<T>());
  }
  // Changes nothing when the component is absent.
  template <EnableableComponent T>
  void Enable(Entity entity, bool on = true) {
    _entities.Enable(entity, ComponentOf<T>(), on);
  }
  template <class T>
  void Remove(Entity entity) {
    _entities.Remove(entity, ComponentOf<T>());
  }

  // For components that only one entity has, on or off. Several are an error, and so is none without "Try".
  template <class T>
  Content<T>& Single() {
    return At<T>(SingleEntity<T>());
  }
  template <class T>
  Content<T>* TrySingle() {
    return Get<T>(TrySingleEntity<T>());
  }
  template <class T>
  Entity SingleEntity() const {
    return Having(ComponentOf<T>()).Single();
  }
  template <class T>
  Entity TrySingleEntity() const {
    return Having(ComponentOf<T>()).TrySingle();
  }

  template <class... C>
  Engine::Query<C...> Query() {
    return Engine::Query<C...>(_entities);
  }

  // For dumps: all that exist, and what one of them has.
  struct Component {
    const ComponentType& Type;
    bool IsEnabled;
    ComponentObjects Objects;
  };
  std::vector<Entity> Entities() const;
  std::vector<Component> ComponentsOf(Entity entity) const;

  // Creates a system and runs its OnCreate.
  template <class S>
  S& CreateSystem() {
    return static_cast<S&>(Keep(std::make_unique<S>(), DescribeSystem<S>()));
  }
  // The first of its class, or null.
  template <class S>
  S* FindSystem() const {
    return static_cast<S*>(FindSystem(KeyOf<S>()));
  }
  // The group of all groups.
  SystemGroup& Root() { return *_root; }
  // Gives every system its turn. False when one of them failed.
  bool Update();

  // An object that the world carries for its systems, one of each class, made when first asked for. It
  // outlives systems and entities.
  template <class T>
  T& Service() {
    std::shared_ptr<void>& service = ServiceSlot(KeyOf<T>());
    if (!service) service = std::make_shared<T>();
    return *static_cast<T*>(service.get());
  }

 private:
  friend class CommandBuffer;
  friend class System;

  // All entities that have the component, on or off.
  EntityQuery Having(const ComponentType& type) const;
  void* FindOrThrow(Entity entity, const ComponentType& type) const;
  System& Keep(std::unique_ptr<System> system, SystemClass description);
  System* FindSystem(ClassKey key) const;
  std::shared_ptr<void>& ServiceSlot(ClassKey key);

  std::string _name;
  const Clock& _clock;
  std::vector<std::pair<ClassKey, std::shared_ptr<void>>> _services;
  EntityStore _entities;
  std::vector<std::unique_ptr<System>> _systems;
  SystemGroup* _root;
  bool _isUpdating = false;
};

template <class T>
Content<T>* World::Add(Entity entity) {
  if (Content<T>* const present = Get<T>(entity)) return present;
  if constexpr (ClassComponent<T>) {
    return Add<T>(entity, std::make_shared<T>());
  } else {
    return Add<T>(entity, {});
  }
}

template <class T>
Content<T>* World::Add(Entity entity, Content<T> value) {
  if constexpr (ClassComponent<T>) {
    return Add<T>(entity, std::make_shared<T>(std::move(value)));
  } else {
    Content<T>* const content = ContentOf<T>(_entities.Add(entity, ComponentOf<T>()));
    if (content) *content = std::move(value);
    return content;
  }
}

template <ClassComponent T, std::same_as<std::shared_ptr<T>> Pointer>
T* World::Add(Entity entity, Pointer object) {
  RequireObject(object.get(), ComponentOf<T>());
  void* const stored = _entities.Add(entity, ComponentOf<T>());
  if (stored) *static_cast<Pointer*>(stored) = std::move(object);
  return ContentOf<T>(stored);
}

template <class... S>
void SystemGroup::Create() {
  (Add(GetWorld().template CreateSystem<S>()), ...);
}

}  // namespace Engine
