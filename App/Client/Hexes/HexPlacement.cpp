/*
 * Finds where a walking circle may stand on the hex map. A HexPlacement looks at one hex and
 * proposes a single correction at a time, and the position function repeats this until nothing
 * objects or the passes run out. Objects on the hex, other units, objects across walkable edges
 * and closed edges can each cause a correction. Two further queries tell whether a place is inside
 * an object and which hexes around the hero can be reached.
 */
#include "App/Client/Hexes/HexPlacement.h"

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "Configs/Hexes/TileRegistry.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ColliderOverlaps.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/HexEdges.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

using Engine::Entity;
using Engine::World;

// A push out of one obstacle may lead into the next one, but only so many times.
constexpr int MaxPasses = 3;

// Holds references to the world and the unit, so it must not outlive the call that made it.
class HexPlacement {
 public:
  HexPlacement(World& world, const MovingUnit& unit, HexCoords coords, Entity hex)
      : _world(world), _unit(unit), _coords(coords), _hex(hex) {}

  // The place to try next; none when the unit may stand here.
  std::optional<glm::vec3> Correct(const glm::vec3& center) const {
    // The first obstacle that objects decides, and the rest are not asked until the next pass.
    // Edges come last, so they are judged only once no object pushes any more.
    if (const std::optional<glm::vec3> place = PushOutOfObjectsOn(_hex, center)) return place;
    for (const Entity obstacle : _unit.MovableObstacles) {
      if (const std::optional<glm::vec3> place = PushOutOf(obstacle, center)) return place;
    }
    if (const std::optional<glm::vec3> place = PushOutOfObjectsBeyondEdges(center)) return place;
    return KeepWithinEdges(center);
  }

  bool IsInObject(const glm::vec3& center) const {
    // Moving units and closed edges do not count here, unlike in Correct.
    return PushOutOfObjectsOn(_hex, center) || PushOutOfObjectsBeyondEdges(center);
  }

 private:
  std::optional<glm::vec3> PushOutOfObjectsBeyondEdges(const glm::vec3& center) const {
    for (const int edge : GetFacedEdges(center - _coords.ToFloat3())) {
      // Objects behind a closed edge are skipped, since KeepWithinEdges already holds the circle
      // back from that edge. The edge number is also the index into the hex's neighbour list.
      if (!IsWalkable(edge)) continue;
      const Entity neighbor = _world.At<CS_HexNeighbors>(_hex).at(static_cast<size_t>(edge)).Neighbor;
      if (const std::optional<glm::vec3> place = PushOutOfObjectsOn(neighbor, center)) return place;
    }
    return std::nullopt;
  }

  std::optional<glm::vec3> KeepWithinEdges(const glm::vec3& center) const {
    // A circle wholly inside the inner radius touches no edge, which spares the test of each side.
    if (IsCircleWithinInnerHexRadius(_coords, center, _unit.Radius)) return std::nullopt;
    const glm::vec3 local = center - _coords.ToFloat3();
    for (const int edge : GetFacedEdges(local)) {
      if (!IsWalkable(edge) && DoesCircleOverlapHexEdge(edge, local, _unit.Radius)) {
        // The edge helpers work relative to the hex centre, so the centre is added back to get a
        // map position.
        return _coords.ToFloat3() + GetCorrectedCircleCenterForEdge(edge, local, _unit.Radius);
      }
    }
    return std::nullopt;
  }

  bool IsWalkable(int edge) const { return _unit.WalkableNeighbors[static_cast<size_t>(edge)]; }

  std::optional<glm::vec3> PushOutOfObjectsOn(Entity hex, const glm::vec3& center) const {
    const std::vector<CS_HexChildrenGO>* const children = _world.Get<CS_HexChildrenGO>(hex);
    if (!children) return std::nullopt;
    for (const CS_HexChildrenGO& child : *children) {
      if (const std::optional<glm::vec3> place = PushOutOf(child.GOEntity, center)) return place;
    }
    return std::nullopt;
  }

  std::optional<glm::vec3> PushOutOf(Entity object, const glm::vec3& center) const {
    // The unit may be in its own list of obstacles and would otherwise be pushed out of itself.
    // The enabled test also has to come before the colliders are read below.
    if (object == _unit.Self || !_world.IsEnabled<CS_Collider>(object)) return std::nullopt;
    for (const CS_Collider& body : *_world.Get<CS_Collider>(object)) {
      if (const std::optional<glm::vec3> place = PushOut(center, _unit.Radius, body.Collider)) return place;
    }
    return std::nullopt;
  }

  World& _world;
  const MovingUnit& _unit;
  HexCoords _coords;
  Entity _hex;
};

bool IsReachable(World& world, Entity hex) {
  if (!world.Has<C_LockableShowState_Shown>(hex) || !world.Has<C_LockableLockState_Unlocked>(hex))
    return false;
  const TileConfig& tile = *world.At<C_HexConfig>(hex).TileConfig;
  // A tile that cannot be walked on still counts as reachable if its gathering flag is set.
  return tile.IsWalkable || tile.IsIgnoreWalkableStateForGathering;
}

}  // namespace

glm::vec3 CalculateCirclePositionRelativeToLockedNeighborsOrObstacles(World& world, const C_HexesCache& hexes,
                                                                      const MovingUnit& unit,
                                                                      const glm::vec3& start,
                                                                      const glm::vec3& wanted) {
  // The hex is that of the start, not of the wanted place. A step over a walkable edge is still
  // judged from the old hex, and a later call that starts beyond the edge uses the new one.
  const HexCoords coords = HexCoords::FromPoint(start);
  const Entity hex = hexes.Find(coords.ToId());
  if (!hex) {
    EngineLoggerUtils::Error("HexMathUtils", "Hex with id={} is not found in hex cache", coords.ToText());
    return start;
  }
  const HexPlacement placement(world, unit, coords, hex);
  glm::vec3 center = wanted;
  // Say the wanted place is in a rock, and the push out of it leads into a tree. Pass one leaves
  // the rock, pass two leaves the tree, and pass three finds nothing and returns the place. Had
  // pass three made another correction, its result would be unchecked, so the unit stays at the
  // start.
  for (int pass = 0; pass < MaxPasses; ++pass) {
    const std::optional<glm::vec3> corrected = placement.Correct(center);
    if (!corrected) return center;
    center = *corrected;
  }
  return start;
}

bool IsInObject(World& world, const C_HexesCache& hexes, const MovingUnit& unit, const glm::vec3& place) {
  // Here the hex is that of the place itself. If the map has none there, the answer is false and
  // nothing is logged.
  const HexCoords coords = HexCoords::FromPoint(place);
  const Entity hex = hexes.Find(coords.ToId());
  return hex && HexPlacement(world, unit, coords, hex).IsInObject(place);
}

std::vector<Entity> GetHexesForCurrentHeroPositionForFOV(World& world, const C_HexesCache& hexes,
                                                         const C_Transform& hero) {
  const HexCoords coords = HexCoords::FromPoint(hero.Position);
  const Entity hex = hexes.Find(coords.ToId());
  if (!hex) {
    EngineLoggerUtils::Error("FOV_system", "can not find hex for hero position {}", coords.ToText());
    return {};
  }
  // The hero's own hex comes first and is listed without the reachability test, which applies to
  // the neighbours alone.
  std::vector<Entity> reachable{hex};
  for (const CS_HexNeighbors& side : world.At<CS_HexNeighbors>(hex)) {
    if (IsReachable(world, side.Neighbor)) reachable.push_back(side.Neighbor);
  }
  return reachable;
}

}  // namespace Varnholt::Client
