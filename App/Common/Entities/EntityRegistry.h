#pragma once

#include <unordered_map>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Signal.h"
#include "Engine/Ecs/Entity.h"
#include "Vocabulary/Constants.h"

namespace Engine {
class CommandBuffer;
class World;
}  // namespace Engine

namespace Varnholt::Common {

// The stable numbers by which messages and saves name the things of a world.
//
// 1. Both worlds register the same things in the same order and start from the same counter, so that a number
//    means the same thing on both sides.
// 2. What only one side knows takes its number from a range of its own and leaves the counter alone.
// 3. A number that was given out never comes again.
class EntityRegistry : public IManager, public virtual IResettableModule {
 public:
  static constexpr int GodEntityId = 0;
  static constexpr int HeroEntityId = 1;
  // An entity with one of these two ids gets the next free number.
  static constexpr int DefaultEntityId = -10000;
  static constexpr int NoEntityId = Unset;
  static constexpr int FirstOwnEntityId = -20000;

  // Gives the entity its number and the components that hold it.
  int RegisterEntity(Engine::World& world, Engine::Entity entity, int id);
  // For use within a loop over entities: the number holds at once, the components come with the buffer.
  int RegisterEntity(Engine::World& world, Engine::CommandBuffer& commands, Engine::Entity entity, int id);
  // Gives a number to an entity that the other side never hears of.
  int RegisterOwnEntity(Engine::World& world, Engine::Entity entity);
  // Does nothing if the number names another entity by now.
  void UnregisterEntity(int id, Engine::Entity entity);

  // The null entity when no entity has this number.
  Engine::Entity GetEntity(int id) const;
  int GetNextEntityId();

  // The number that the next new thing gets.
  const Engine::Property<int>& LastAvailableEntityId() const { return _next; }
  Engine::Property<int>& LastAvailableEntityId() { return _next; }
  void SetLastAvailableEntityId(int next) { _next.Set(next); }

  void Reset() override;

 private:
  int Assign(Engine::World& world, Engine::Entity entity, int id);

  std::unordered_map<int, Engine::Entity> _entities;
  Engine::Property<int> _next;
  int _nextOwn = FirstOwnEntityId;
};

class ServerEntityRegistry final : public EntityRegistry, public IServerResettableModule {
 public:
  using BaseService = EntityRegistry;
  void Reset() override { EntityRegistry::Reset(); }
};
class ClientEntityRegistry final : public EntityRegistry, public IClientResettableModule {
 public:
  using BaseService = EntityRegistry;
  void Reset() override { EntityRegistry::Reset(); }
};

}  // namespace Varnholt::Common
