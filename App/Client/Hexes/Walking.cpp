#include "App/Client/Hexes/Walking.h"

#include <cmath>
#include <numbers>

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

std::array<bool, 6> FindEnterableSides(Engine::World& world, Engine::Entity hex) {
  std::array<bool, 6> sides{};
  for (const CS_HexNeighbors& neighbor : world.At<CS_HexNeighbors>(hex)) {
    sides[static_cast<size_t>(neighbor.NeighborIndex)] =
        neighbor.Neighbor && IsEnterable(world, neighbor.Neighbor);
  }
  return sides;
}

float RadiusOf(Engine::World& world, Engine::Entity unit) {
  return world.At<CS_Collider>(unit).at(0).Collider.WidthOrRadius;
}

bool StandsInObject(Engine::World& world, Engine::Entity unit, const glm::vec3& place) {
  const auto& hexes = world.Single<C_HexesCache>();
  const Engine::Entity hex = hexes.Find(HexCoords::FromPoint(place).ToId());
  if (!hex) return false;
  // Who leans against an object does not stand in it.
  constexpr float Touch = 0.05f;
  return IsInObject(world, hexes,
                    {.Self = unit,
                     .Radius = RadiusOf(world, unit) - Touch,
                     .WalkableNeighbors = FindEnterableSides(world, hex),
                     .MovableObstacles = {}},
                    place);
}

bool CanStandAt(Engine::World& world, Engine::Entity unit, const glm::vec3& place) {
  const Engine::Entity hex = world.Single<C_HexesCache>().Find(HexCoords::FromPoint(place).ToId());
  // A step that leads nowhere ends where it has begun.
  const glm::vec3 aside = place + glm::vec3(0.01f, 0, 0);
  return hex && IsEnterable(world, hex) && !StandsInObject(world, unit, place) &&
         TakeStep(world, unit, aside, place) == place;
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
  const MovingUnit body{.Self = unit,
                        .Radius = RadiusOf(world, unit),
                        .WalkableNeighbors = FindEnterableSides(world, hex),
                        .MovableObstacles = others};
  const glm::vec3 place =
      CalculateCirclePositionRelativeToLockedNeighborsOrObstacles(world, hexes, body, start, wanted);
  if (HexCoords::FromPoint(place) != from) {
    const Engine::Entity next = hexes.Find(HexCoords::FromPoint(place).ToId());
    if (!next || !IsEnterable(world, next)) return std::nullopt;
  }
  return place;
}

std::optional<glm::vec3> FindPlaceBeside(Engine::World& world, Engine::Entity unit, const glm::vec3& place) {
  if (!StandsInObject(world, unit, place)) return std::nullopt;
  constexpr float Step = 0.25f, Farthest = 6;
  constexpr int Directions = 16;
  for (float distance = Step; distance < Farthest; distance += Step) {
    for (int i = 0; i < Directions; ++i) {
      const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / Directions;
      const glm::vec3 beside = place + distance * glm::vec3(std::cos(angle), 0, std::sin(angle));
      if (CanStandAt(world, unit, beside)) return beside;
    }
  }
  return std::nullopt;
}

}  // namespace Varnholt::Client
