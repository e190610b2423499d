#include "App/Client/Hexes/Walking.h"

#include <array>
#include <cmath>
#include <glm/geometric.hpp>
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

std::array<glm::vec3, 16> AllDirections() {
  std::array<glm::vec3, 16> directions;
  for (size_t i = 0; i < directions.size(); ++i) {
    const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / directions.size();
    directions[i] = {std::cos(angle), 0, std::sin(angle)};
  }
  return directions;
}

// Between two trees and the coast there may be room to stand, but no way out.
bool CanWalkAwayFrom(Engine::World& world, Engine::Entity unit, const glm::vec3& start) {
  // Longer steps would lead through gaps in which the hero gets stuck.
  constexpr float Step = 0.06f, Away = 2;
  for (const glm::vec3& direction : AllDirections()) {
    glm::vec3 place = start;
    for (float way = 0; way < 2 * Away; way += Step) {
      const std::optional<glm::vec3> next = TakeStep(world, unit, place, place + Step * direction);
      if (!next || glm::distance(*next, place) < Step / 8) break;
      place = *next;
    }
    if (glm::distance(place, start) > Away) return true;
  }
  return false;
}

bool CanStandAt(Engine::World& world, Engine::Entity unit, const glm::vec3& place) {
  const Engine::Entity hex = world.Single<C_HexesCache>().Find(HexCoords::FromPoint(place).ToId());
  return hex && IsEnterable(world, hex) && !StandsInObject(world, unit, place) &&
         CanWalkAwayFrom(world, unit, place);
}

}  // namespace

bool IsOnOpenLand(Engine::World& world, const glm::vec3& place) {
  const Engine::Entity hex = world.Single<C_HexesCache>().Find(HexCoords::FromPoint(place).ToId());
  return hex && !world.Has<C_LockableShowState_Hidden>(hex) && !world.Has<C_LockableLockState_Locked>(hex) &&
         world.At<C_HexConfig>(hex).TileConfig->IsWalkable;
}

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

glm::vec3 Walk(Engine::World& world, Engine::Entity unit, const glm::vec3& start, const glm::vec3& way) {
  // After a slow picture, one long step could lead through a closed door, or past the coast into a corner
  // without a way out.
  constexpr float LongestStep = 0.25f;
  const float steps = std::ceil(glm::length(way) / LongestStep);
  glm::vec3 place = start;
  for (float i = 0; i < steps; ++i) {
    const glm::vec3 next = place + way / steps;
    place = TakeStep(world, unit, place, {next.x, 0, next.z}).value_or(place);
  }
  return place;
}

std::optional<glm::vec3> FindPlaceBeside(Engine::World& world, Engine::Entity unit, const glm::vec3& place) {
  if (!StandsInObject(world, unit, place)) return std::nullopt;
  constexpr float Step = 0.25f, Farthest = 6;
  for (float distance = Step; distance < Farthest; distance += Step) {
    for (const glm::vec3& direction : AllDirections()) {
      const glm::vec3 beside = place + distance * direction;
      if (CanStandAt(world, unit, beside)) return beside;
    }
  }
  return std::nullopt;
}

}  // namespace Varnholt::Client
