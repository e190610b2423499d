#include "Main/Play/WayTo.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <queue>

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "Engine/Ecs/World.h"
#include "Main/Play/StickHand.h"
#include "Vocabulary/ColliderOverlaps.h"
#include "Vocabulary/HexEdges.h"

namespace Varnholt {

using namespace Common;

namespace {

constexpr float CellSize = 0.4f;
// The hero keeps so far from obstacles, and does not squeeze himself through.
constexpr float Room = 0.1f;

// What a step costs that leads one unit deep into such a thing. On free land a step costs 1.
constexpr float Watched = 2, Deposit = 20, Zone = 40, Solid = 10000;

glm::vec3 OnMap(const glm::vec2& place) {
  return {place.x, 0, place.y};
}

// How far a body there would stand in the water, or on land that is not open.
float FindOverhang(const ReachableLand& land, const glm::vec2& place, float radius) {
  const HexCoords hex = HexCoords::FromPoint(OnMap(place));
  const glm::vec3 local = OnMap(place) - hex.ToFloat3();
  float overhang = 0;
  for (const int side : GetFacedEdges(local)) {
    const bool isOpen = land.Has(Ground(hex.GetNeighbor(side).ToFloat3()));
    if (!isOpen && DoesCircleOverlapHexEdge(side, local, radius))
      overhang += glm::distance(local, GetCorrectedCircleCenterForEdge(side, local, radius));
  }
  return overhang;
}

}  // namespace

WayTo::WayTo(Engine::World& world, const glm::vec2& goal, float nearEnough)
    : _goal(goal),
      _heroRadius(world.At<CS_Collider>(world.SingleEntity<C_HeroTag>()).at(0).Collider.WidthOrRadius + Room),
      _passages(FindPassages(world)) {
  AddLand(world);
  AddObstacles(world);
  FindWays(nearEnough);
}

void WayTo::AddLand(Engine::World& world) {
  // Half the size of a hex, with some water around it.
  constexpr float HexRadius = 4;
  glm::vec2 low(std::numeric_limits<float>::max()), high = -low;
  for (auto [hex] : world.Query<>().With<C_HexTag>()) {
    low = glm::min(low, PlaceOf(world, hex) - HexRadius);
    high = glm::max(high, PlaceOf(world, hex) + HexRadius);
  }
  _corner = low;
  _width = static_cast<int>((high.x - low.x) / CellSize);
  const ReachableLand land(world);
  for (float z = low.y + CellSize / 2; z < high.y; z += CellSize) {
    for (int x = 0; x < _width; ++x) {
      Cell& cell = _cells.emplace_back(Cell{{low.x + (static_cast<float>(x) + 0.5f) * CellSize, z}});
      if (land.Has(cell.Middle)) cell.Cost = 1 + Solid * FindOverhang(land, cell.Middle, _heroRadius);
    }
  }
}

void WayTo::AddObstacles(Engine::World& world) {
  for (auto [object, bodies] : world.Query<const CS_Collider>().None<C_MovableUnitTag>()) {
    const float cost = world.Has<C_ResourceDepositTag>(object) ? Deposit : Solid;
    for (const CS_Collider& body : bodies) AddObstacle(body.Collider, cost);
  }
  const auto addUnlessGoal = [&](const ColliderData& zone, float cost) {
    if (!PushOut(OnMap(_goal), _heroRadius, zone)) AddObstacle(zone, cost);
  };
  for (auto [object, zones] :
       world.Query<const CS_InteractableColliders>().Any<C_TeleportConfig, C_UnlockerTag>()) {
    for (const CS_InteractableColliders& zone : zones) addUnlessGoal(zone.Collider, Zone);
  }
  for (auto [monster, place, attention] : world.Query<const C_Transform, const C_AttentionRange>()
                                              .With<C_MonsterTag, C_IsAlive, C_LockableShowState_Shown>()
                                              .None<C_PeacefulStateTag>()) {
    addUnlessGoal({.Transform = place, .WidthOrRadius = attention.Value}, Watched);
  }
}

void WayTo::AddObstacle(const ColliderData& shape, float cost) {
  const float reach = _heroRadius + std::max(shape.WidthOrRadius, shape.HeightOrAngle);
  for (float z = -reach; z < reach + CellSize; z += CellSize) {
    for (float x = -reach; x < reach + CellSize; x += CellSize) {
      Cell* const cell = CellAt(Ground(shape.Transform.Position) + glm::vec2(x, z));
      if (!cell) continue;
      const glm::vec3 place = OnMap(cell->Middle);
      if (const auto beside = PushOut(place, _heroRadius, shape))
        cell->Cost += cost * glm::distance(*beside, place);
    }
  }
}

// Finds the ways from the goal outwards, the nearest cells first.
void WayTo::FindWays(float nearEnough) {
  using Step = std::pair<float, Cell*>;
  std::priority_queue<Step, std::vector<Step>, std::greater<>> steps;
  const auto reach = [&](Cell& cell, float distance, Cell* next) {
    if (cell.Cost == 0 || distance >= cell.Distance) return;
    cell.Distance = distance;
    cell.Next = next;
    steps.emplace(distance, &cell);
  };
  for (Cell& cell : _cells) {
    if (const float distance = glm::distance(cell.Middle, _goal); distance < std::max(nearEnough, CellSize))
      reach(cell, distance * cell.Cost, nullptr);
  }
  while (!steps.empty()) {
    const auto [distance, cell] = steps.top();
    steps.pop();
    if (distance > cell->Distance) continue;
    for (const int side : {1, -1, _width, -_width, _width + 1, _width - 1, -_width + 1, -_width - 1}) {
      Cell& before = cell[side];
      reach(before, distance + glm::distance(cell->Middle, before.Middle) * cell->Cost, cell);
    }
    for (const Passage& passage : _passages) {
      Cell* const gate = CellAt(passage.Arrival) == cell ? CellAt(passage.Gate) : nullptr;
      if (gate) reach(*gate, distance + gate->Cost, cell);
    }
  }
}

glm::vec2 WayTo::NextFrom(const glm::vec2& hero) {
  const Cell* const start = CellAt(hero);
  if (!start || !start->Next) return _goal;
  const Cell* next = start->Next;
  while (next->Next && IsClear(hero, next->Next->Middle)) next = next->Next;
  return next->Next ? next->Middle : _goal;
}

WayTo::Cell* WayTo::CellAt(const glm::vec2& place) {
  const glm::ivec2 cell(glm::floor((place - _corner) / CellSize));
  const int index = cell.y * _width + cell.x;
  if (cell.x < 0 || cell.x >= _width || index < 0 || index >= static_cast<int>(_cells.size())) return nullptr;
  Cell& found = _cells[static_cast<size_t>(index)];
  return found.Cost > 0 ? &found : nullptr;
}

bool WayTo::IsClear(const glm::vec2& from, const glm::vec2& to) {
  const float steps = std::ceil(2 * glm::distance(from, to) / CellSize);
  for (float i = 1; i <= steps; ++i) {
    const Cell* const cell = CellAt(glm::mix(from, to, i / steps));
    if (!cell || cell->Cost > 1) return false;
  }
  return true;
}

}  // namespace Varnholt
