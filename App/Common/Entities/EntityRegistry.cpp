#include "App/Common/Entities/EntityRegistry.h"

#include "App/Common/Components/Identity.h"
#include "Engine/Ecs/CommandBuffer.h"
#include "KW/Common/Collections.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {

int EntityRegistry::RegisterEntity(Engine::World& world, Engine::Entity entity, int id) {
  const int assigned = Assign(world, entity, id);
  world.Add<C_EntityId>(entity, {assigned});
  world.Add<C_EntityIdCleanupTag>(entity);
  return assigned;
}

int EntityRegistry::RegisterEntity(Engine::World& world, Engine::CommandBuffer& commands,
                                   Engine::Entity entity, int id) {
  const int assigned = Assign(world, entity, id);
  commands.Add<C_EntityId>(entity, {assigned});
  commands.Add<C_EntityIdCleanupTag>(entity);
  return assigned;
}

int EntityRegistry::RegisterOwnEntity(Engine::World& world, Engine::Entity entity) {
  return RegisterEntity(world, entity, _nextOwn--);
}

int EntityRegistry::Assign(Engine::World& world, Engine::Entity entity, int id) {
  // A number from the save is never given out again.
  if (id >= _next.Get()) _next.Set(id + 1);
  if (id == DefaultEntityId || id == NoEntityId) id = GetNextEntityId();
  const auto [known, isNew] = _entities.try_emplace(id, entity);
  if (!isNew) {
    EngineLoggerUtils::Error(
        "EntityRegistry",
        "Register new entity [{0}] with EntityId=[{1}], but already has entity [{2}] with same "
        "entityId",
        world.NameOf(entity), id, world.NameOf(known->second));
    known->second = entity;
  }
  return id;
}

void EntityRegistry::UnregisterEntity(int id, Engine::Entity entity) {
  const auto known = _entities.find(id);
  if (known != _entities.end() && known->second == entity) _entities.erase(known);
}

Engine::Entity EntityRegistry::GetEntity(int id) const {
  return KW::GetValueOrDefault(_entities, id);
}

int EntityRegistry::GetNextEntityId() {
  const int id = _next.Get();
  _next.Set(id + 1);
  return id;
}

void EntityRegistry::Reset() {
  _entities.clear();
  _nextOwn = FirstOwnEntityId;
  _next.Set(0);
}

}  // namespace Varnholt::Common
