#include "App/Client/Hexes/Walking.h"

#include "App/Client/Hexes/HexPlacement.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Units.h"
#include "Configs/Hexes/TileRegistry.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

bool IsEnterable(Engine::World& world, Engine::Entity hex) {
  return world.Has<C_LockableShowState_Shown>(hex) && world.Has<C_LockableLockState_Unlocked>(hex) &&
         world.At<C_HexConfig>(hex).TileConfig->IsWalkable;
}

}  // namespace

std::optional<glm::vec3> TakeStep(Engine::World& world, Engine::Entity unit, const glm::vec3& start,
                                  const glm::vec3& wanted) {
  const auto& hexes = world.Single<C_HexesCache>();
  const HexCoords from = HexCoords::FromPoint(start);
  const Engine::Entity hex = hexes.Find(from.ToId());
  if (!hex) {
    EngineLoggerUtils::Error("PlayerMove", "Can't find start hex {}", from.ToText());
    return std::nullopt;
  }
  std::vector<Engine::Entity> others;
  for (auto [other] : world.Query<>().With<C_MovableUnitTag>()) others.push_back(other);
  MovingUnit body{.Self = unit,
                  .Radius = world.At<CS_Collider>(unit).at(0).Collider.WidthOrRadius,
                  .MovableObstacles = others};
  for (const CS_HexNeighbors& neighbor : world.At<CS_HexNeighbors>(hex)) {
    body.WalkableNeighbors[static_cast<size_t>(neighbor.NeighborIndex)] =
        neighbor.Neighbor && IsEnterable(world, neighbor.Neighbor);
  }
  const glm::vec3 place =
      CalculateCirclePositionRelativeToLockedNeighborsOrObstacles(world, hexes, body, start, wanted);
  if (HexCoords::FromPoint(place) != from) {
    const Engine::Entity next = hexes.Find(HexCoords::FromPoint(place).ToId());
    if (!next || !IsEnterable(world, next)) return std::nullopt;
  }
  return place;
}

}  // namespace Varnholt::Client
