#pragma once

#include <fmt/core.h>

#include "Configs/Maps/MapConfig.h"

namespace Varnholt::Common {

// Calls `visit` with each list of objects that stand on the map: all but hexes and points.
template <class Visit>
void VisitObjectLists(const MapConfig& map, Visit visit) {
  visit("deposit", map.ResourceDeposits);
  visit("decor", map.Decors);
  visit("workbench", map.Workbenches);
  visit("converter", map.Converters);
  visit("contract provider", map.ContractProviders);
  visit("monster", map.Monsters);
  visit("obstacle", map.Obstacles);
  visit("stateable obstacle", map.StateableObstacles);
  visit("offer object", map.OfferObjects);
  visit("chest", map.Chests);
  visit("lockable object", map.LockableObjects);
  visit("teleport", map.Teleports);
  visit("interaction button", map.InteractionButtons);
}

// What an author calls the object: "chest door_1".
template <class T>
std::string NameOf(std::string_view kind, const T& object) {
  if constexpr (requires { object.Id; }) {
    return fmt::format("{} {}", kind, object.Id);
  } else if constexpr (requires { object.FullIdTag; }) {
    return fmt::format("{} {}", kind, object.FullIdTag.Id);
  } else {
    return fmt::format("{} on {}", kind, object.Coords.ToText());
  }
}

// Where he finds it: "maps/planet02: chest door_1".
template <class T>
std::string PlaceOf(const MapConfig& map, std::string_view kind, const T& object) {
  return fmt::format("maps/{}: {}", map.Id, NameOf(kind, object));
}

// Calls `visit` with the place and the object for each of them.
template <class Visit>
void VisitObjects(const MapConfig& map, Visit visit) {
  VisitObjectLists(map, [&](std::string_view kind, const auto& list) {
    for (const auto& object : list) visit(PlaceOf(map, kind, object), object);
  });
}

// The same for hexes, lockable objects and teleports.
template <class Visit>
void VisitLockables(const MapConfig& map, Visit visit) {
  for (const HexConfig& hex : map.HexField) visit(PlaceOf(map, "hex", hex), hex);
  for (const LockableObjectConfig& object : map.LockableObjects) {
    visit(PlaceOf(map, "lockable object", object), object);
  }
  for (const TeleportConfig& teleport : map.Teleports) visit(PlaceOf(map, "teleport", teleport), teleport);
}

// These have no tag while the game is played.
constexpr bool IsNameless(ObjectType type) {
  return type == ObjectType::ResourceDeposit || type == ObjectType::ContractProvider ||
         type == ObjectType::SpawnPoint;
}

// Calls `visit` with the tag and the place of everything that quests and scenes can name.
template <class Visit>
void VisitTags(const MapConfig& map, Visit visit) {
  for (const HexConfig& hex : map.HexField) visit(hex.FullIdTag, hex);
  for (const MapPointConfig& point : map.MapPoints) visit(point.FullIdTag, point);
  VisitObjects(map, [&](const std::string&, const auto& object) {
    if constexpr (requires { object.FullIdTag; }) visit(object.FullIdTag, object);
  });
  for (const ResourceDepositConfig& deposit : map.ResourceDeposits)
    visit(FullIdTag{map.Id, ObjectType::ResourceDeposit, std::to_string(deposit.Id)}, deposit);
  for (const LockableObjectConfig& object : map.LockableObjects) {
    if (object.MonsterSpawner)
      visit(object.MonsterSpawner->MonsterConfig.FullIdTag, object.MonsterSpawner->MonsterConfig);
  }
}

}  // namespace Varnholt::Common
