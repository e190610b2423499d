#include "Main/Play/LandBuyer.h"

#include <algorithm>
#include <deque>
#include <glm/geometric.hpp>
#include <limits>
#include <map>
#include <stdexcept>

#include "App/Common/Components/C_Transform.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Units.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Ecs/World.h"
#include "Registries/TileRegistry.h"

namespace Varnholt {

using namespace Common;
using Engine::Entity;

namespace {

constexpr float PlatformDistance = 0.25f;
constexpr float WaitingDistance = 2;
constexpr float SecondsUntilStuck = 0.4f;

bool IsOpen(Engine::World& world, Entity hex) {
  return world.Has<C_LockableLockState_Unlocked>(hex) && world.At<C_HexConfig>(hex).TileConfig->IsWalkable;
}

glm::vec2 PlaceOf(Engine::World& world, Entity entity) {
  return Ground(world.At<C_Transform>(entity).Position);
}

glm::vec2 PlatformOf(Engine::World& world, Entity land) {
  const Entity unlocker = world.At<C_UnlockerLink>(land).UnlockerEntity;
  return Ground(world.At<CS_InteractableColliders>(unlocker)[0].Collider.Transform.Position);
}

// Where nothing is left, he waits beside it.
bool CanReach(Engine::World& world, Entity deposit) {
  const Entity hero = world.SingleEntity<C_HeroTag>();
  if (world.At<C_HealthPoints>(deposit).HealthPoints <= 0) {
    return glm::distance(PlaceOf(world, hero), PlaceOf(world, deposit)) < WaitingDistance;
  }
  const auto& reached = world.At<CS_HeroAttackableEntities>(hero);
  return std::any_of(reached.begin(), reached.end(),
                     [&](const CS_HeroAttackableEntities& target) { return target.E_attackable == deposit; });
}

// How each open hex is reached from the first one: the hex before it.
std::map<Entity, Entity> FindWays(Engine::World& world, Entity start) {
  std::map<Entity, Entity> ways{{start, start}};
  std::deque<Entity> next{start};
  for (; !next.empty(); next.pop_front()) {
    for (const CS_HexNeighbors& neighbor : world.At<CS_HexNeighbors>(next.front())) {
      if (!world.IsAlive(neighbor.Neighbor) || !IsOpen(world, neighbor.Neighbor)) continue;
      if (ways.emplace(neighbor.Neighbor, next.front()).second) next.push_back(neighbor.Neighbor);
    }
  }
  return ways;
}

Entity HexAt(Engine::World& world, const glm::vec2& place) {
  return world.Single<C_HexesCache>().Find(HexCoords::FromPoint({place.x, 0, place.y}).ToId());
}

}  // namespace

Engine::World& LandBuyer::World() const {
  Engine::World* const world = _game.GetWorlds().Find("ClientWorld");
  if (!world) throw std::runtime_error("There is no map to play on");
  return *world;
}

bool LandBuyer::Play() {
  Engine::World& world = World();
  const Entity land = world.Single<C_HexesCache>().Find(_land.ToId());
  if (!world.IsAlive(land)) throw std::runtime_error("The map has no hex " + _land.ToText());
  if (world.Has<C_LockableLockState_Unlocked>(land)) return _stick.LetGo();
  // It appears, or rises.
  if (!world.Has<C_LockableShowState_Shown>(land) || !world.Has<C_LockableLockState_Locked>(land)) {
    _stick.LetGo();
    return false;
  }
  const bool hasWork = world.IsAlive(_deposit) && world.At<C_HealthPoints>(_deposit).HealthPoints > 0;
  if (!hasWork || !IsMissing(land, _deposit)) _deposit = FindWork(land);
  const bool mustWork = world.IsAlive(_deposit);
  const glm::vec2 place = mustWork ? PlaceOf(world, _deposit) : PlatformOf(world, land);
  const bool isThere =
      mustWork ? CanReach(world, _deposit) : glm::distance(place, _stick.HeroPlace()) < PlatformDistance;
  if (isThere) {
    _stick.LetGo();
  } else {
    WalkTo(place);
  }
  return false;
}

// The nearest deposit of something that is missing; of those that are used up, when there is no other.
Entity LandBuyer::FindWork(Entity land) {
  Engine::World& world = World();
  const glm::vec2 hero = _stick.HeroPlace();
  const std::map<Entity, Entity> ways = FindWays(world, HexAt(world, hero));
  constexpr float UsedUp = 1000;
  Entity best;
  float shortest = std::numeric_limits<float>::max();
  for (auto [deposit, health, parent] :
       world.Query<const C_HealthPoints, const C_ParentHex>().With<C_ResourceDepositTag>()) {
    if (!ways.contains(parent.Entity)) continue;
    const float distance =
        glm::distance(hero, PlaceOf(world, deposit)) + (health.HealthPoints > 0 ? 0 : UsedUp);
    if (distance >= shortest || !IsMissing(land, deposit)) continue;
    best = deposit;
    shortest = distance;
  }
  return best;
}

bool LandBuyer::IsMissing(Entity land, Entity deposit) const {
  Engine::World& world = World();
  const ItemType type = world.At<C_ResourceDepositTypeConfig>(deposit).DepositTypeConfig->ResourceType;
  const Inventory& owned = *world.At<C_Inventory>(world.SingleEntity<C_HeroTag>()).Inventory;
  const Inventory& paid = *world.At<C_Inventory>(world.At<C_UnlockerLink>(land).UnlockerEntity).Inventory;
  for (const CS_UnlockRequirements& price : world.At<CS_UnlockRequirements>(land)) {
    if (price.Requirement.ItemType != type) continue;
    return owned.GetItemAmount(type) + paid.GetItemAmount(type) < price.Requirement.Amount;
  }
  return false;
}

void LandBuyer::WalkTo(const glm::vec2& place) {
  const double now = _game.GetClock().SecondsSinceStart();
  const glm::vec2 hero = _stick.HeroPlace();
  if (glm::distance(hero, _lastPlace) > 0.5f) {
    _lastPlace = hero;
    _lastMoveTime = now;
  } else if (now - _lastMoveTime > SecondsUntilStuck) {
    _lastMoveTime = _stepAsideUntil = now + SecondsUntilStuck;
    _aside = -_aside;
    // The stick may not have been there yet when the finger came down.
    _stick.LetGo();
    return;
  }
  const glm::vec2 way = NextPlaceTo(place) - hero;
  _stick.SteerTo(hero + (now < _stepAsideUntil ? _aside * glm::vec2(-way.y, way.x) : way));
}

// Straight to it on the same hex, else through the middle of the side that leads there.
glm::vec2 LandBuyer::NextPlaceTo(const glm::vec2& place) const {
  Engine::World& world = World();
  const Entity start = HexAt(world, _stick.HeroPlace());
  const std::map<Entity, Entity> ways = FindWays(world, start);
  Entity next = HexAt(world, place);
  if (next == start || !ways.contains(next)) return place;
  while (ways.at(next) != start) next = ways.at(next);
  constexpr float JustBehindTheSide = 0.6f;
  return glm::mix(PlaceOf(world, start), PlaceOf(world, next), JustBehindTheSide);
}

}  // namespace Varnholt
