#include "Engine/Ecs/World.h"

#include <fmt/core.h>

#include <stdexcept>

#include "Engine/Core/Log.h"

namespace Engine {

World::World(std::string name, const Clock& clock)
    : _name(std::move(name)), _clock(clock), _root(&CreateSystem<SystemGroup>()) {}

World::~World() {
  if (_isUpdating) {
    Log::Error("[{}] The world is destroyed inside its own update", _name);
    std::abort();
  }
  // The newest first, as they may rely on older ones.
  for (size_t i = _systems.size(); i-- > 0;) _systems[i]->Stop();
  for (size_t i = _systems.size(); i-- > 0;) _systems[i]->Destroy();
  EndLife();
  while (!_systems.empty()) _systems.pop_back();
}

Entity World::Create(std::string name) {
  const Entity entity = _entities.Reserve();
  _entities.Create(entity, std::move(name));
  return entity;
}

EntityQuery World::Having(const ComponentType& type) const {
  EntityQuery query(_entities);
  query.Ask(EntityQuery::Term::Present, type);
  return query;
}

void* World::FindOrThrow(Entity entity, const ComponentType& type) const {
  if (void* const stored = _entities.Find(entity, type)) return stored;
  throw std::runtime_error(fmt::format("{} has no {}", NameOf(entity), type.Name));
}

std::vector<Entity> World::Entities() const {
  return _entities.All();
}

std::vector<World::Component> World::ComponentsOf(Entity entity) const {
  std::vector<Component> components;
  for (const ComponentType* const type : _entities.ComponentsOf(entity)) {
    components.push_back(
        {*type, _entities.IsEnabled(entity, *type), type->Objects(_entities.Find(entity, *type))});
  }
  return components;
}

System& World::Keep(std::unique_ptr<System> system, SystemClass description) {
  System& kept = *_systems.emplace_back(std::move(system));
  kept.Create(*this, std::move(description));
  return kept;
}

System* World::FindSystem(ClassKey key) const {
  for (const std::unique_ptr<System>& system : _systems) {
    if (system->_class.Key == key) return system.get();
  }
  return nullptr;
}

bool World::Update() {
  if (_isUpdating) throw std::logic_error(fmt::format("{} is updated inside its own update", _name));
  _isUpdating = true;
  const bool allWell = _root->Run();
  _isUpdating = false;
  return allWell;
}

std::shared_ptr<void>& World::ServiceSlot(ClassKey key) {
  for (auto& [otherKey, service] : _services) {
    if (otherKey == key) return service;
  }
  return _services.emplace_back(key, nullptr).second;
}

}  // namespace Engine
