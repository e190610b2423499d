#pragma once

#include "App/Common/Components/Identity.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {

// An entity while it is being composed:
//
//   EntityBuilder unlocker(world, "Unlocker");
//   unlocker.Add(C_UnlockerTag{}, C_ParentHex{hex}, std::vector{CS_Collider{platform}});
//   unlocker.AddOff(C_WaitViewTag{}, C_Interaction{});
class EntityBuilder {
 public:
  EntityBuilder(Engine::World& world, std::string name)
      : _world(world), _entity(world.Create(std::move(name))) {}
  // Goes on with an entity that exists.
  EntityBuilder(Engine::World& world, Engine::Entity entity) : _world(world), _entity(entity) {}

  operator Engine::Entity() const { return _entity; }
  Engine::World& GetWorld() const { return _world; }

  // Gives the entity the id of its save record, or a new one when it has none.
  void AddObjectId(const Engine::ObjectId& saved) {
    Add(C_ObjectId{saved.IsSet() ? saved : Engine::ObjectId::Make(_world.GetClock().UtcNow())});
  }
  // A component that is a list becomes the content of a buffer.
  template <class... C>
  void Add(C... components) {
    (AddOne(std::move(components)), ...);
  }
  // The entity has these components, but switched off.
  template <Engine::EnableableComponent... C>
  void AddOff(C... components) {
    (AddSwitched(std::move(components), false), ...);
  }
  template <Engine::EnableableComponent C>
  void AddSwitched(C component, bool isOn) {
    AddOne(std::move(component));
    _world.Enable<C>(_entity, isOn);
  }

 private:
  template <class C>
  void AddOne(C component) {
    _world.Add<C>(_entity, std::move(component));
  }
  template <Engine::BufferComponent C>
  void AddOne(std::vector<C> elements) {
    _world.Add<C>(_entity, std::move(elements));
  }

  Engine::World& _world;
  Engine::Entity _entity;
};

}  // namespace Varnholt::Common
