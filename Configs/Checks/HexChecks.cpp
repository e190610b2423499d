/*
 * Checks the ground of a map: the hexes themselves, the platforms and workshop rings that stand on
 * them, the points where the hero arrives, and the order in which hexes open. Nothing is returned:
 * each check writes its findings into the Problems it is given, under the place they belong to.
 * Lookups that may fail run inside problems.Try. Questions about land go through IsLand and
 * IsWalkable, and geometry is tested with circles and sample points rather than exactly.
 * FindConditions gathers what a hex waits for, and CheckOpening reduces that to circles.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <set>

#include "Configs/Checks/MapChecks.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/Checks/WalkableLand.h"
#include "Configs/GameConfig.h"
#include "Configs/Hexes/TileRegistry.h"
#include "Configs/Lookup.h"
#include "Vocabulary/ColliderOverlaps.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// Rows beyond would share a key with the next column.
constexpr int MaxRow = 4999;
constexpr std::string_view BridgeTile = "Bridge";

// The tile lookup can fail for a hex with an unknown tile, so the checks here call this only from
// within problems.Try.
bool IsWalkable(const HexConfig& hex, const TileRegistry& tiles) {
  return tiles.GetTileConfig(hex.BiomeId, hex.TileId).IsWalkable;
}

// Called only for locked hexes. A parent that is missing, not on the map or not a neighbour ends
// the check, since there is no ground left to ask about.
void CheckPlatformParent(const MapConfig& map, const HexConfig& hex, const TileRegistry& tiles,
                         const std::string& place, Problems& problems) {
  const std::optional<HexCoords>& parent = hex.UnlockerPlatformParentHex;
  // Null both when no parent is named and when the map has no such hex. The next line tests it
  // first, so parent is only read when it has a value.
  const HexConfig* const ground = parent ? map.GetHexConfig(*parent) : nullptr;
  if (!ground || !parent->IsNeighborOf(hex.Coords)) {
    return problems.Add(place, "UnlockerPlatformParentHex must name a neighbour, from which the hero pays");
  }
  problems.Try(place, [&] {
    // Without a platform nobody has to stand on the parent, so its tile may be of any kind.
    if (hex.HasPlatform() && !IsWalkable(*ground, tiles))
      problems.Add(place, "UnlockerPlatformParentHex: the hero cannot walk on {}", parent->ToText());
  });
}

// A point over no hex at all counts as not being land, just like one over a tile that cannot be
// walked on.
bool IsLand(const MapConfig& map, const TileRegistry& tiles, const glm::vec3& point) {
  const HexConfig* const hex = map.GetHexConfig(HexCoords::FromPoint(point));
  return hex && IsWalkable(*hex, tiles);
}

// A part of the platform is enough to stand on.
bool IsOnLand(const MapConfig& map, const TileRegistry& tiles, const ColliderData& platform) {
  // Nine points in the platform's own space: its middle, the middles of its sides and its corners.
  // A width of 2 and a height of 4 give x of 0, -1 and 1, and z of 0, -2 and 2.
  for (const float x : {0.0f, -0.5f, 0.5f}) {
    for (const float z : {0.0f, -0.5f, 0.5f}) {
      const glm::vec3 point =
          platform.Transform.TransformPoint({x * platform.WidthOrRadius, 0, z * platform.HeightOrAngle});
      if (IsLand(map, tiles, point)) return true;
    }
  }
  return false;
}

// Where the hero stands to use a workshop.
struct Ring {
  // Kind and name for the messages, since the workshop itself is not kept.
  std::string Workshop;
  // Read as a circle: only its position and WidthOrRadius are used.
  ColliderData Area;
  // The workshop's own colliders, in which the hero cannot stand while he uses it.
  std::vector<ColliderData> Body;
};

std::vector<Ring> FindWorkshopRings(const MapConfig& map, const GameObjectConfigs& types) {
  std::vector<Ring> rings;
  const auto add = [&](std::string_view kind, const auto& workshop, const CollidersConfig* type) {
    // A workshop whose type is not in the configs has no known area, so it gets no ring and is
    // left out of both ring checks.
    if (!type) return;
    Ring ring{NameOf(kind, workshop),
              GetInteractionAreaColliderData(workshop.Transform(), type->InteractionArea)};
    for (const ColliderConfig& body : type->Colliders)
      ring.Body.push_back(GetColliderData(body, workshop.Transform()));
    rings.push_back(std::move(ring));
  };
  for (const WorkbenchConfig& bench : map.Workbenches)
    add("workbench", bench, FindFirst(types.Workbenches, &WorkbenchTypeConfig::ToolType, bench.ToolType));
  for (const ConverterConfig& converter : map.Converters)
    add("converter", converter,
        FindFirst(types.Converters, &ConverterTypeConfig::ConverterType, converter.ConverterType));
  for (const ContractProviderConfig& provider : map.ContractProviders)
    add("contract provider", provider,
        FindFirst(types.ContractProviders, &ContractProviderTypeConfig::ContractProviderType,
                  provider.ContractProviderType));
  return rings;
}

// The points lie on a level circle, 15 degrees apart: i = 6 gives 90 degrees. A distance of 0
// gives the middle 24 times, which costs time but does no harm.
std::vector<glm::vec3> PointsAround(const glm::vec3& middle, float distance) {
  constexpr int Count = 24;
  std::vector<glm::vec3> points;
  for (int i = 0; i < Count; ++i)
    points.push_back(middle + RotationY(360.0f * i / Count) * glm::vec3(0, 0, distance));
  return points;
}

// The hero needs room between the workshop and the coast, and a foot in the ring.
bool CanTouch(const MapConfig& map, const TileRegistry& tiles, const Ring& ring, float heroRadius) {
  // What is tight may still do.
  const float width = 0.9f * heroRadius;
  // The hero fits if his whole rim is over land and his circle touches no collider of the
  // workshop. With a heroRadius of 0.5 the circle tested has a radius of 0.45.
  const auto canStandAt = [&](const glm::vec3& place) {
    return std::ranges::all_of(PointsAround(place, width),
                               [&](const glm::vec3& point) { return IsLand(map, tiles, point); }) &&
           std::ranges::none_of(
               ring.Body, [&](const ColliderData& body) { return PushOut(place, width, body).has_value(); });
  };
  const float radius = ring.Area.WidthOrRadius;
  // Tries the middle of the ring, its rim, and just outside it, where the hero still reaches in.
  // For a ring of radius 2 and a heroRadius of 0.5 these are 0, 2 and 2.45. One place that fits is
  // enough.
  return std::ranges::any_of(std::array{0.0f, radius, radius + width}, [&](float distance) {
    return std::ranges::any_of(PointsAround(ring.Area.Transform.Position, distance), canStandAt);
  });
}

// The hex that must be open, or the one that carries the object that must be open.
std::optional<HexCoords> FindNeededHex(const MapConfig& map, const ItemAmountSerializable& requirement) {
  // Here Amount is no quantity but the id of the object, and tags keep ids as text: an Amount of
  // 12 finds the object whose FullIdTag.Id is "12". If there is none, no hex is needed.
  const auto find = [&](const auto& objects) -> std::optional<HexCoords> {
    const auto object = std::ranges::find(objects, std::to_string(requirement.Amount),
                                          [](const auto& object) { return object.FullIdTag.Id; });
    return object == objects.end() ? std::nullopt : std::optional(object->Coords);
  };
  switch (requirement.ItemType) {
    // Hexes are named by their coordinates in Data, not by Amount.
    case ItemType::HexUnlocked: return HexCoords::Parse(requirement.Data);
    case ItemType::LockableObjectUnlocked: return find(map.LockableObjects);
    case ItemType::Teleport: return find(map.Teleports);
    default: return std::nullopt;
  }
}

// What has to be open before each hex can be, by their ids.
using Waiting = std::map<int, std::set<int>>;

// Leaves only hexes that wait for each other: takes away whatever can open, and whatever nobody else waits
// for.
void KeepCircles(Waiting& waiting) {
  // A hex stays only while it waits for a hex that is still in the map and some hex in the map
  // waits for it. The sets of conditions are never shortened; being in the map is what counts. A
  // hex that waits for itself stays too.
  const auto isInCircle = [&](const Waiting::value_type& hex) {
    const std::set<int>& conditions = hex.second;
    return std::any_of(conditions.begin(), conditions.end(),
                       [&](int other) { return waiting.contains(other); }) &&
           std::any_of(waiting.begin(), waiting.end(),
                       [&](const auto& other) { return other.second.contains(hex.first); });
  };
  // If A and B wait for each other, C waits for A, and D for nothing, then D goes because it can
  // open, C because nobody waits for it, and A and B are left.
  for (auto hex = waiting.begin(); hex != waiting.end();) {
    if (isInCircle(*hex)) {
      ++hex;
    } else {
      waiting.erase(hex);
      // Taking one away can release hexes that were already passed, so the search starts again.
      // Each restart follows an erasure, so the loop comes to an end.
      hex = waiting.begin();
    }
  }
}

}  // namespace

// Joins the hex from which the hero pays with the hexes behind all requirements. A set, so a hex
// needed twice is listed once: a parent P and a teleport on hex Q give P and Q, and so would a
// second requirement for P.
std::set<int> FindConditions(const MapConfig& map, const LockableConfig& lockable) {
  std::set<int> conditions;
  // What is not locked is not paid for, so it does not matter whether its parent is open.
  if (lockable.IsLocked() && lockable.UnlockerPlatformParentHex) {
    conditions.insert(lockable.UnlockerPlatformParentHex->ToId());
  }
  for (const ItemAmounts* const list : lockable.AllRequirements()) {
    for (const ItemAmountSerializable& requirement : *list) {
      if (const std::optional<HexCoords> needed = FindNeededHex(map, requirement)) {
        conditions.insert(needed->ToId());
      }
    }
  }
  return conditions;
}

void CheckHexes(const MapConfig& map, const TileRegistry& tiles, Problems& problems) {
  for (const HexConfig& hex : map.HexField) {
    const std::string place = PlaceOf(map, "hex", hex);
    // The lookup gives one hex for each pair of coordinates. Of two hexes in the same place at
    // least one gets the other back, and is reported.
    if (map.GetHexConfig(hex.Coords) != &hex) problems.Add(place, "there is another hex in the same place");
    if (std::abs(hex.Coords.Y) > MaxRow) problems.Add(place, "rows go from {} to {}", -MaxRow, MaxRow);
    // The tile is not used: the lookup is made only to see whether it fails.
    problems.Try(place, [&] { tiles.GetTileConfig(hex.BiomeId, hex.TileId); });
    // The remainder keeps the sign of Angle, so -120 passes as well as 120, while 90 leaves 30 and
    // is reported.
    if (std::fmod(hex.Angle, 60.0f) != 0) problems.Add(place, "Angle must be a multiple of 60");
    // All that follows concerns hexes that are still to be opened.
    if (!hex.IsLocked()) continue;
    CheckPlatformParent(map, hex, tiles, place, problems);
    // Compares two yes-or-no answers, so a bridge tile with another HidingType is reported as well
    // as the HidingType Bridge on another tile.
    if ((hex.HidingType == HexHidingType::Bridge) != (hex.TileId == BridgeTile)) {
      problems.Add(place, "bridges, and only they, have the HidingType Bridge");
    }
  }
}

void CheckPlatforms(const MapConfig& map, const GameConfig& config, const TileRegistry& tiles,
                    Problems& problems) {
  const float heroRadius = config.HeroConfig.ColliderData.Radius;
  // Gathered once and used twice: each ring must be reachable itself, and must keep its distance
  // from every platform.
  const std::vector<Ring> rings = FindWorkshopRings(map, config.GameObjectConfigs);
  for (const Ring& ring : rings) {
    problems.Try("maps/" + map.Id, [&] {
      if (!CanTouch(map, tiles, ring, heroRadius))
        problems.Add("maps/" + map.Id, "{}: its ring lies where nobody can walk: move or turn it",
                     ring.Workshop);
    });
  }
  // The same tests for hexes, lockable objects and teleports. The callers differ in where the
  // platform comes from and in which arrivals matter to it.
  const auto check = [&](const std::string& place, const LockableConfig& lockable,
                         const C_Transform& transform, const UnlockerPositionConfig& position,
                         const std::vector<glm::vec3>& arrivals) {
    if (!lockable.HasPlatform()) return;
    const ColliderData area = GetPlatformArea(transform, position, config.UnlockerPlatformViewConfig);
    if (!IsOnLand(map, tiles, area))
      problems.Add(place, "its platform lies where nobody can walk: move or turn it");
    const auto isOnIt = [&](const glm::vec3& arrival) {
      // PushOut has a value when the circle overlaps the area, so touching the platform with the
      // edge of his body is enough for the hero to pay.
      return PushOut(arrival, heroRadius, area).has_value();
    };
    if (std::ranges::any_of(arrivals, isOnIt))
      problems.Add(place, "the hero arrives on its platform, and would pay without wanting to");
    for (const Ring& ring : rings) {
      // A hero whose middle is on the rim of the ring reaches further by his own radius. With a
      // ring of 2 and a heroRadius of 0.5, the platform must stay out of a circle of 2.5.
      if (PushOut(ring.Area.Transform.Position, ring.Area.WidthOrRadius + heroRadius, area))
        problems.Add(place,
                     "its platform is so near the ring of {} that who works there pays: move one of them",
                     ring.Workshop);
    }
  };
  const GameObjectConfigs& types = config.GameObjectConfigs;
  const std::vector<glm::vec3> arrivals = FindArrivals(map);
  for (const HexConfig& hex : map.HexField) {
    const std::optional<HexCoords>& parent = hex.UnlockerPlatformParentHex;
    // The platform lies towards the parent, so without a neighbour there is no place to test. For
    // locked hexes CheckHexes reports this.
    if (!parent || !parent->IsNeighborOf(hex.Coords)) continue;
    const std::string place = PlaceOf(map, "hex", hex);
    problems.Try(place, [&] {
      check(place, hex, hex.TowardsPlatform(), config.HexViewConfig.UnlockerPositionConfig, arrivals);
    });
  }
  for (const LockableObjectConfig& object : map.LockableObjects) {
    const std::string place = PlaceOf(map, "lockable object", object);
    problems.Try(place, [&] {
      check(place, object, object.Transform(), types.GetLockableObjectTypeConfig(object.Type).UnlockerConfig,
            arrivals);
    });
  }
  // A hero who arrives before a gate has come through it, so it is open.
  for (const TeleportConfig& teleport : map.Teleports) {
    const std::string place = PlaceOf(map, "teleport", teleport);
    problems.Try(place, [&] {
      check(place, teleport, teleport.Transform(), types.GetTeleportTypeConfig(teleport.Type).UnlockerConfig,
            {});
    });
  }
}

void CheckPoints(const MapConfig& map, Problems& problems) {
  // The type is part of the key, so points of different types may share a tag. Of two equal points
  // only the later one is reported.
  std::set<std::pair<MapPointType, FullIdTag>> known;
  for (const MapPointConfig& point : map.MapPoints) {
    if (!known.emplace(point.MapPointType, point.FullIdTag).second)
      problems.Add(PlaceOf(map, "map point", point), "there is another {} with this FullIdTag",
                   Engine::EnumName(point.MapPointType));
  }
}

void CheckSpawnPoints(const MapConfig& map, const TileRegistry& tiles, Problems& problems) {
  for (const MapPointConfig& point : map.MapPoints) {
    // Other points need no ground to walk on.
    if (point.MapPointType != MapPointType::HeroSpawnPoint) continue;
    problems.Try(PlaceOf(map, "map point", point), [&] {
      const HexConfig* const hex = map.GetHexConfig(HexCoords::FromPoint(point.Position()));
      if (!hex || !IsWalkable(*hex, tiles))
        problems.Add(PlaceOf(map, "map point", point), "the hero cannot walk where he arrives");
    });
  }
  const std::string place = fmt::format("maps/{}: MapProperties.SpawnPoint", map.Id);
  const MapPointConfig* const point = map.GetHeroSpawnPoint(map.MapProperties.SpawnPoint);
  if (!point) {
    return problems.Add(place, "there is no hero spawn point {}", map.MapProperties.SpawnPoint.ToString());
  }
  const HexConfig* const hex = map.GetHexConfig(HexCoords::FromPoint(point->Position()));
  // A hex that is hidden or still to be bought would leave a new hero nowhere to stand. That the
  // ground can be walked on is asked of each spawn point in the loop above.
  if (!hex || !hex->IsShown() || hex->IsLocked())
    problems.Add(place, "the hero must arrive on a hex that is open from the start");
}

void CheckOpening(const MapConfig& map, Problems& problems) {
  Waiting waiting;
  // Hexes without conditions get an entry as well, and KeepCircles takes them out again. A
  // condition that has no entry counts as one that holds nobody back.
  for (const HexConfig& hex : map.HexField) waiting[hex.Coords.ToId()] = FindConditions(map, hex);
  KeepCircles(waiting);
  for (const auto& [id, conditions] : waiting) {
    // Always finds one, because KeepCircles leaves only hexes with a condition that is still in
    // the map. That is why next is used without a test.
    const auto next = std::find_if(conditions.begin(), conditions.end(),
                                   [&](int condition) { return waiting.contains(condition); });
    problems.Add(PlaceOf(map, "hex", *map.GetHexConfig(HexCoords::From(id))),
                 "it can never open: it waits for {}, which waits for it", HexCoords::From(*next).ToText());
  }
}

}  // namespace Varnholt::Common
