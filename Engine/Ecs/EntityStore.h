#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "Engine/Ecs/ComponentStore.h"
#include "Engine/Ecs/Entity.h"

namespace Engine {

// The entities of a world with their components by number. World, Query and CommandBuffer add the types.
class EntityStore {
 public:
  EntityStore();
  // Destroys the newest entities first, as they may rely on older ones.
  ~EntityStore();
  EntityStore(const EntityStore&) = delete;
  EntityStore& operator=(const EntityStore&) = delete;

  // A handle of its own for an entity that Create will bring to life, now or later.
  Entity Reserve() { return {_nextIndex++, _world}; }
  void Create(Entity reserved, std::string&& name);
  void Destroy(Entity entity);

  bool IsAlive(Entity entity) const { return IsOurs(entity) && _entities.IsEnabled(entity.Index); }
  bool Exists(Entity entity) const { return IsOurs(entity) && _entities.Has(entity.Index); }
  const std::string& Name(Entity entity) const;
  void SetName(Entity entity, std::string name);

  // Null when absent.
  void* Find(Entity entity, const ComponentType& type) const;
  bool IsEnabled(Entity entity, const ComponentType& type) const;
  // The component, new if need be. Null when the entity can take none.
  void* Add(Entity entity, const ComponentType& type);
  void Remove(Entity entity, const ComponentType& type);
  // False when absent.
  bool Enable(Entity entity, const ComponentType& type, bool on);

  // All entities that exist, in order of creation.
  std::vector<Entity> All() const;
  // The types of the entity's components, in order of their numbers.
  std::vector<const ComponentType*> ComponentsOf(Entity entity) const;

  // Null when no entity ever had a component of this type.
  const ComponentStore* Components(int number) const { return _components[number].get(); }
  // The entities themselves: present while they exist, enabled while they live.
  const ComponentStore& Entities() const { return _entities; }
  Entity At(int index) const { return {index, _world}; }
  // Grows whenever some entity loses a component.
  uint64_t Losses() const { return _losses; }

 private:
  static constexpr int MaskWords = ComponentType::MostTypes / 64;
  struct Header {
    std::string Name;
    std::array<uint64_t, MaskWords> Components = {};
  };

  // The bit in an entity's header that tells whether it has a component.
  struct Bit {
    uint64_t& Word;
    uint64_t Mask;
  };

  static const ComponentType& HeaderType();
  bool IsOurs(Entity entity) const { return entity.World == _world; }
  Header& HeaderOf(Entity entity) const { return *static_cast<Header*>(_entities.Find(entity.Index)); }
  Bit BitOf(Entity entity, const ComponentType& type) const {
    const unsigned number = type.Number;
    return {HeaderOf(entity).Components[number / 64], uint64_t{1} << number % 64};
  }
  // Calls `visit` with each store of which the entity has a component at this moment.
  template <class Visit>
  void VisitComponents(Entity entity, const Visit& visit) const;
  // Removes a component that the entity has.
  void Take(Entity entity, ComponentStore& components);
  // Removes a dead entity that has no component left.
  void RemoveIfBare(Entity entity);

  const int32_t _world;
  int32_t _nextIndex = 0;
  uint64_t _losses = 0;
  ComponentStore _entities;
  std::array<std::unique_ptr<ComponentStore>, ComponentType::MostTypes> _components;
};

}  // namespace Engine
