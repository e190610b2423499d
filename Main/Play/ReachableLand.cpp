#include "Main/Play/ReachableLand.h"

#include <deque>
#include <glm/geometric.hpp>

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "Configs/Hexes/TileRegistry.h"
#include "Configs/Maps/MapConfig.h"
#include "Engine/Ecs/World.h"
#include "Main/Play/StickHand.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt {

using namespace Common;
using Engine::Entity;

namespace {

bool CanBeWalkedOn(Engine::World& world, Entity hex) {
  return IsOpen(world, hex) && world.At<C_HexConfig>(hex).TileConfig->IsWalkable;
}

// Whether something that is still locked stands on the side between them.
bool HasGateBetween(Engine::World& world, Entity hex, Entity neighbor) {
  constexpr float Nearby = 0.5f;
  const glm::vec2 side = (PlaceOf(world, hex) + PlaceOf(world, neighbor)) / 2.0f;
  for (auto [gate, data] : world.Query<const C_LockableObjectData>().With<C_LockableLockState_Locked>()) {
    if (data.IsTurnedOn && glm::distance(PlaceOf(world, gate), side) < Nearby) return true;
  }
  return false;
}

Entity HexAt(Engine::World& world, const glm::vec2& place) {
  return world.Single<C_HexesCache>().Find(HexCoords::FromPoint({place.x, 0, place.y}).ToId());
}

}  // namespace

glm::vec2 PlaceOf(Engine::World& world, Entity entity) {
  return Ground(world.At<C_Transform>(entity).Position);
}

std::vector<Passage> FindPassages(Engine::World& world) {
  const MapConfig& map = *world.Single<C_CurrentMapConfig>().MapConfig;
  std::vector<Passage> passages;
  for (auto [entity, gate, rings] : world.Query<const C_TeleportConfig, const CS_InteractableColliders>()
                                        .With<C_LockableLockState_Unlocked>()) {
    const FullIdTag& target = gate.Config->TargetSpawnPoint;
    const MapPointConfig* const arrival = target.MapId == map.Id ? map.GetHeroSpawnPoint(target) : nullptr;
    if (arrival)
      passages.push_back({Ground(rings.at(0).Collider.Transform.Position), Ground(arrival->Position())});
  }
  return passages;
}

ReachableLand::ReachableLand(Engine::World& world) : _world(world) {
  const std::vector<Passage> passages = FindPassages(world);
  const Entity start = HexAt(world, PlaceOf(world, world.SingleEntity<C_HeroTag>()));
  _hexes.insert(start);
  for (std::deque<Entity> next{start}; !next.empty(); next.pop_front()) {
    for (const auto& [index, neighbor] : world.At<CS_HexNeighbors>(next.front())) {
      if (!world.IsAlive(neighbor) || !CanBeWalkedOn(world, neighbor) ||
          HasGateBetween(world, next.front(), neighbor))
        continue;
      if (_hexes.insert(neighbor).second) next.push_back(neighbor);
    }
    for (const Passage& passage : passages) {
      const Entity arrival = HexAt(world, passage.Arrival);
      if (HexAt(world, passage.Gate) == next.front() && _hexes.insert(arrival).second)
        next.push_back(arrival);
    }
  }
}

bool ReachableLand::Has(const glm::vec2& place) const {
  return Has(HexAt(_world, place));
}

}  // namespace Varnholt
