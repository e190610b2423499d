#include <fmt/ranges.h>

#include <algorithm>

#include "Configs/Checks/Bodies.h"
#include "Configs/Checks/MapChecks.h"
#include "Configs/Checks/Roads.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/Checks/WalkableLand.h"
#include "Configs/GameConfig.h"
#include "Configs/Hexes/TileRegistry.h"

namespace Varnholt::Common {
namespace {

// Those that nobody can do away with for good. What is there to be opened may close the way until then.
template <class T>
Bodies LastingBodiesOf(const GameConfig& config, const T& object) {
  Bodies bodies = BodiesOf(config, object);
  if constexpr (std::is_same_v<T, LockableObjectConfig>) {
    const auto isGateTo = [&](HexCoords neighbor) { return IsGateBetween(object, object.Coords, neighbor); };
    if (std::ranges::any_of(object.Coords.GetNeighbours(), isGateTo)) return bodies;
    const Bodies& whileLocked =
        config.GameObjectConfigs.GetLockableObjectTypeConfig(object.Type).AdditionalLockedStateCollider;
    bodies.insert(bodies.end(), whileLocked.begin(), whileLocked.end());
  } else if constexpr (std::is_same_v<T, StateableObstacleConfig>) {
    const auto& states = config.GameObjectConfigs.GetStateableObstacleTypeConfig(object.Type).States;
    if (!std::ranges::all_of(states, &ObstacleState::HasCollider)) return {};
  }
  return bodies;
}

// Scenes move some obstacles.
template <class T>
std::vector<PlacementConfig> PlacesOf(const T& object) {
  std::vector<PlacementConfig> places{object};
  if constexpr (std::is_same_v<T, ObstacleConfig>) {
    const auto* const others = dynamic_cast<const TransformsAdditionalConfig*>(object.AdditionalConfig.get());
    if (others) places.insert(places.end(), others->Transforms.begin(), others->Transforms.end());
  }
  return places;
}

Barriers FindBarriers(const MapConfig& map, const GameConfig& config) {
  Barriers found;
  VisitObjectLists(map, [&](std::string_view kind, const auto& list) {
    for (const auto& object : list) {
      for (const ColliderConfig& body : LastingBodiesOf(config, object)) {
        for (const PlacementConfig& place : PlacesOf(object))
          found[place.Coords].push_back({NameOf(kind, object), GetColliderData(body, place.Transform())});
      }
    }
  });
  return found;
}

void OpenWithConditions(const MapConfig& map, const HexConfig& hex, Land& open) {
  if (!open.insert(hex.Coords).second) return;
  for (const int id : FindConditions(map, hex)) {
    if (const HexConfig* const condition = map.GetHexConfig(HexCoords::From(id)))
      OpenWithConditions(map, *condition, open);
  }
}

// The land that is open at least once each hex is, and all of it: later land may lead round what closes the
// way until then. With what an author calls the moment.
std::vector<std::pair<std::string, Land>> FindStagesOfLand(const MapConfig& map) {
  Land free, all;
  for (const HexConfig& hex : map.HexField) {
    all.insert(hex.Coords);
    if (!hex.IsLocked()) free.insert(hex.Coords);
  }
  std::vector<std::pair<std::string, Land>> stages;
  for (const HexConfig& hex : map.HexField) {
    if (hex.IsLocked()) OpenWithConditions(map, hex, stages.emplace_back(NameOf("hex", hex), free).second);
  }
  stages.emplace_back("all land", all);
  return stages;
}

void CheckStages(const MapConfig& map, const GameConfig& config, const TileRegistry& tiles,
                 Problems& problems) {
  // What the hero needs beside himself, or he gets stuck.
  constexpr float Room = 0.2f;
  const float width = 2 * config.HeroConfig.ColliderData.Radius + Room;
  const auto isUnwalkable = [&](HexCoords coords) {
    const HexConfig& hex = *map.GetHexConfig(coords);
    return !tiles.GetTileConfig(hex.BiomeId, hex.TileId).IsWalkable;
  };
  constexpr std::string_view DoorHint = ", or put the door on the border between two hexes";
  const auto isDoor = [](std::string_view name) { return name.starts_with("lockable object"); };
  const Barriers barriers = FindBarriers(map, config);
  std::set<std::set<std::string_view>> known;
  for (auto& [stage, land] : FindStagesOfLand(map)) {
    std::erase_if(land, isUnwalkable);
    for (const auto& gap : FindGaps(land, barriers, width)) {
      if (known.insert(gap).second)
        problems.Add("maps/" + map.Id, "once {} is open, nobody gets past {}: leave {} units free{}", stage,
                     fmt::join(gap, " and "), width, std::ranges::any_of(gap, isDoor) ? DoorHint : "");
    }
  }
}

}  // namespace

void CheckRoads(const MapConfig& map, const GameConfig& config, const TileRegistry& tiles,
                Problems& problems) {
  problems.Try("maps/" + map.Id, [&] { CheckStages(map, config, tiles, problems); });
}

}  // namespace Varnholt::Common
