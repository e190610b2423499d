/*
 * Checks what stands on the hexes of a map. CheckObjects is about place: it works out once where
 * the hero stands to pay for hexes, then holds the bodies of all objects and the rings of
 * teleports against those platforms, and compares the ids within each list. CheckLinks is about
 * meaning: it goes through one kind of object after another and follows the ids, tags and scenes
 * they name. Both only add to the problems, so one finding does not keep the next from being
 * found.
 */
#include <optional>
#include <set>

#include "Configs/Checks/Bodies.h"
#include "Configs/Checks/MapChecks.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/Decors/DecorObjectType.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Vocabulary/ColliderOverlaps.h"

namespace Varnholt::Common {
namespace {

// Where the hero stands to pay for a hex.
struct Platform {
  // The hex that is for sale, and the neighbour on which the hero stands to pay for it.
  HexCoords Hex, Parent;
  glm::vec3 Middle;
  // The same for all platforms; kept here so that the checks can do without the config.
  float HeroRadius;
};

std::vector<Platform> PlatformsOf(const MapConfig& map, const GameConfig& config) {
  std::vector<Platform> platforms;
  for (const HexConfig& hex : map.HexField) {
    const std::optional<HexCoords>& parent = hex.UnlockerPlatformParentHex;
    // Only hexes still to be bought have such a platform, and without a neighbour as parent it has
    // no place. CheckHexes reports that one.
    if (!hex.IsLocked() || !parent || !parent->IsNeighborOf(hex.Coords)) continue;
    const ColliderData area =
        GetPlatformArea(hex.TowardsPlatform(), config.HexViewConfig.UnlockerPositionConfig,
                        config.UnlockerPlatformViewConfig);
    platforms.push_back(
        {hex.Coords, *parent, area.Transform.Position, config.HeroConfig.ColliderData.Radius});
  }
  return platforms;
}

void CheckBody(const ColliderData& body, const std::vector<Platform>& platforms, const std::string& place,
               Problems& problems) {
  for (const Platform& platform : platforms) {
    // Asks whether the hero touches the body when he stands in the middle of the platform. A body
    // that only reaches over the platform's edge is allowed.
    if (PushOut(platform.Middle, platform.HeroRadius, body)) {
      problems.Add(place, "it covers the platform of hex {}", platform.Hex.ToText());
    }
  }
}

template <class List>
void CheckIds(const MapConfig& map, std::string_view kind, const List& list, Problems& problems) {
  // Made anew for each list, so an Id must be unique only among objects of the same kind.
  std::set<int> ids;
  for (const auto& object : list) {
    if (object.Id < 0) problems.Add(PlaceOf(map, kind, object), "Id must be stated");
    // The first owner of an Id is not reported, only those after it. Of two objects with an Id of
    // -1, the second gets both messages.
    if (!ids.insert(object.Id).second) problems.Add(PlaceOf(map, kind, object), "the Id is taken");
  }
}

template <class T>
bool MayFloat(const T& object) {
  // Decided when compiling, because IsFreeDecor is only meant for the types of decor. Objects of
  // any other kind need a hex.
  if constexpr (std::is_same_v<T, DecorObjectConfig>) return IsFreeDecor(object.Type);
  return false;
}

// The generator's deposits grow back together, once all are used up. One on land that is still to rise would
// keep the others waiting.
void CheckGenerator(const MapConfig& map, const std::string& place, const LockableObjectConfig& object,
                    Problems& problems) {
  if (!object.DepositGenerator) return;
  // Set by the first deposit that fits, and the measure for those after it. If 4 and 6 stand on
  // one neighbouring hex and 5 on another, only 5 is reported.
  std::optional<HexCoords> hex;
  for (const int id : object.DepositGenerator->GeneratedDepositList) {
    const ResourceDepositConfig* const deposit =
        FindFirst(map.ResourceDeposits, &ResourceDepositConfig::Id, id);
    // Has to come first, as the other branches read the deposit.
    if (!deposit) {
      problems.Add(place, "DepositGenerator: there is no deposit {}", id);
    } else if (!deposit->Coords.IsNeighborOf(object.Coords)) {
      problems.Add(place, "DepositGenerator: deposit {} must stand on a neighbouring hex", id);
    } else if (hex && *hex != deposit->Coords) {
      problems.Add(place, "DepositGenerator: deposit {} must stand on the same hex as the others", id);
    } else {
      hex = deposit->Coords;
    }
  }
}

// Saves know this monster by its Id, quests and scenarios by its tag.
void CheckSpawner(const MapConfig& map, const std::string& place, const LockableObjectConfig& object,
                  Problems& problems) {
  if (!object.MonsterSpawner) return;
  const MonsterConfig& monster = object.MonsterSpawner->MonsterConfig;
  // The tag keeps its id as text, so a monster with the Id 7 needs the tag id "7".
  if (monster.FullIdTag.Id != std::to_string(monster.Id)) {
    problems.Add(place, "MonsterSpawner.MonsterConfig.FullIdTag.Id must be the same as its Id");
  }
  if (FindFirst(map.Monsters, &MonsterConfig::Id, monster.Id)) {
    problems.Add(place, "MonsterSpawner.MonsterConfig.Id is taken by another monster");
  }
}

// A locked object's platform waits until its interaction area is hidden, which only the scene of that area
// can do.
void CheckArea(const std::string& place, const LockableObjectConfig& object, Problems& problems) {
  // An area that is hidden from the start holds no platform back, and what is not locked needs no
  // payment.
  if (!object.IsInteractionAreaShown || !object.IsLocked()) return;
  const auto hidesArea = [&](const std::shared_ptr<IScenarioPhaseConfig>& phase) {
    const auto* const change =
        dynamic_cast<const SetInteractionAreaVisibilityOnObject_ScenarioPhaseConfig*>(phase.get());
    // It must be the area of this very object, and the phase must hide it: one that shows it, or
    // hides another's, does not help.
    return change && change->FullIdTag == object.FullIdTag && !change->IsVisible;
  };
  const ScenarioRef& scene = object.InteractionAreaScenario;
  // Without a scene there is nothing that could hide the area, so that is reported in the same
  // way.
  if (!scene || std::none_of(scene->Phases.begin(), scene->Phases.end(), hidesArea))
    problems.Add(place, "nobody can pay for it before its InteractionAreaScenario hides its area");
}

// The crown of a tree would hide who fights behind it.
void CheckSight(const MapConfig& map, const GameConfig& config, const std::string& place,
                const MonsterConfig& monster, Problems& problems) {
  // Measured between the two positions, not between bodies. A tree at 2.9 is reported, one at
  // exactly 3 is not.
  constexpr float Room = 3;
  for (const ResourceDepositConfig& deposit : map.ResourceDeposits) {
    const ResourceDepositTypeConfig* const type =
        FindFirst(config.GameObjectConfigs.ResourceDeposits, &ResourceDepositTypeConfig::Type, deposit.Type);
    // Whatever is worked with an axe counts as a tree. Deposits with an unknown type are passed
    // over.
    if (type && type->ToolType == ToolType::Axe &&
        glm::distance(monster.Position(), deposit.Position()) < Room) {
      problems.Add(place, "tree {} must be at least {} units away from it", deposit.Id, Room);
    }
  }
}

void CheckShield(const MapConfig& map, const std::string& place, const MonsterConfig& monster,
                 Problems& problems) {
  // A monster without a shield has an empty list and passes. Each id without a deposit gets a
  // message of its own.
  for (const int id : monster.ShieldDepositIds) {
    if (!FindFirst(map.ResourceDeposits, &ResourceDepositConfig::Id, id)) {
      problems.Add(place, "ShieldDepositIds: there is no deposit {}", id);
    }
  }
}

// The hero may leave the game within the obstacle's zone, and would keep the bonus for good.
void CheckBonus(const std::string& place, const ObstacleConfig& obstacle, Problems& problems) {
  // Null when the obstacle has no AdditionalConfig or one of another kind, and then there is no
  // bonus to check.
  const auto* const bonus =
      dynamic_cast<const ObstacleBonusAdditionalConfig*>(obstacle.AdditionalConfig.get());
  if (bonus && bonus->IsSavable && bonus->DurationInSeconds <= 0)
    problems.Add(place, "AdditionalConfig: a bonus with IsSavable needs DurationInSeconds");
}

void CheckOutfit(const GameConfig& config, const std::string& place, const ObstacleConfig& obstacle,
                 Problems& problems) {
  const auto* const platform =
      dynamic_cast<const SkinPlatformAdditionalConfig*>(obstacle.AdditionalConfig.get());
  if (platform && !config.SkinsConfig.GetSkinConfig(platform->SkinId))
    problems.Add(place, "AdditionalConfig: there is no skin {}", platform->SkinId);
}

void CheckTarget(const GameConfig& config, const std::string& place, const TeleportConfig& teleport,
                 Problems& problems) {
  // The target may be on any map of the config, not just this one. A MapId that leads nowhere
  // makes the lookup fail, which is noted under the same place.
  problems.Try(place, [&] {
    const FullIdTag& target = teleport.TargetSpawnPoint;
    if (!config.GetMapConfig(target.MapId).GetHeroSpawnPoint(target)) {
      problems.Add(place, "TargetSpawnPoint: there is no hero spawn point {}", target.ToString());
    }
  });
}

// The hero travels as soon as he is in the ring, also when he has just arrived, or only wants to get from one
// platform to the next.
void CheckRing(const MapConfig& map, const GameConfig& config, const std::string& place,
               const TeleportConfig& teleport, const std::vector<Platform>& platforms, Problems& problems) {
  // Gives nine points with both ends included. Platforms 4 units apart are tested every half unit.
  constexpr int Steps = 8;
  const ColliderData ring =
      GetColliderData(config.GameObjectConfigs.GetTeleportTypeConfig(teleport.Type).InteractablePanelConfig,
                      teleport.Transform());
  for (const MapPointConfig& point : map.MapPoints) {
    // The hero counts with his whole radius, so a spawn point outside the ring can still be too
    // near.
    if (point.MapPointType == MapPointType::HeroSpawnPoint &&
        PushOut(point.Position(), config.HeroConfig.ColliderData.Radius, ring))
      problems.Add(place, "who arrives at {} stands in its ring, and travels on at once: move one of them",
                   point.FullIdTag.ToString());
  }
  for (const Platform& from : platforms) {
    for (const Platform& to : platforms) {
      // Both are elements of one vector, so comparing addresses takes each pair once and none with
      // itself: a, b and c give ab, ac and bc. Only platforms on the same parent hex count, since
      // the way between them is taken to be a straight line.
      if (&to <= &from || from.Parent != to.Parent) continue;
      for (int i = 0; i <= Steps; ++i) {
        // At i = 0 the hero is on the first platform, at 4 halfway, and at 8 on the second, so a
        // ring that covers a platform is found too.
        const glm::vec3 step = glm::mix(from.Middle, to.Middle, static_cast<float>(i) / Steps);
        if (!PushOut(step, from.HeroRadius, ring)) continue;
        // Ends the whole check, so a teleport gets at most one message of this kind, however many
        // ways it blocks.
        return problems.Add(place, "it lies on the way between the platforms of hexes {} and {}",
                            from.Hex.ToText(), to.Hex.ToText());
      }
    }
  }
}

}  // namespace

void CheckObjects(const MapConfig& map, const GameConfig& config, Problems& problems) {
  // Worked out before the visit, since every body and every ring is compared with the same
  // platforms.
  const std::vector<Platform> platforms = PlatformsOf(map, config);
  VisitObjects(map, [&](const std::string& place, const auto& object) {
    if (!map.GetHexConfig(object.Coords) && !MayFloat(object)) {
      problems.Add(place, "there is no hex {}", object.Coords.ToText());
    }
    // The bodies and the ring depend on the object's type. If looking that up fails, it is noted
    // for this object.
    problems.Try(place, [&] {
      for (const ColliderConfig& body : BodiesOf(config, object)) {
        CheckBody(GetColliderData(body, object.Transform()), platforms, place, problems);
      }
      // The parameter is a reference to const, which has to be stripped before the types can be
      // compared. Other kinds of objects have no ring, and for them the call is not even compiled.
      if constexpr (std::is_same_v<std::decay_t<decltype(object)>, TeleportConfig>)
        CheckRing(map, config, place, object, platforms, problems);
    });
  });
  VisitObjectLists(map, [&](std::string_view kind, const auto& list) {
    // Lists whose objects have no Id are skipped when compiling. The expression in the condition
    // is never run, so an empty list does no harm.
    if constexpr (requires { list.front().Id; }) CheckIds(map, kind, list, problems);
  });
}

void CheckLinks(const MapConfig& map, const GameConfig& config, Problems& problems) {
  for (const LockableObjectConfig& object : map.LockableObjects) {
    const std::string place = PlaceOf(map, "lockable object", object);
    // These three checks share the place in their messages, and each returns at once if the object
    // lacks the part it is about.
    CheckGenerator(map, place, object, problems);
    CheckSpawner(map, place, object, problems);
    CheckArea(place, object, problems);
  }
  for (const MonsterConfig& monster : map.Monsters) {
    CheckShield(map, PlaceOf(map, "monster", monster), monster, problems);
    CheckSight(map, config, PlaceOf(map, "monster", monster), monster, problems);
  }
  for (const ObstacleConfig& obstacle : map.Obstacles) {
    CheckBonus(PlaceOf(map, "obstacle", obstacle), obstacle, problems);
    CheckOutfit(config, PlaceOf(map, "obstacle", obstacle), obstacle, problems);
  }
  for (const StateableObstacleConfig& obstacle : map.StateableObstacles) {
    // Having no AdditionalConfig at all is allowed; only one of another kind is reported.
    if (obstacle.AdditionalConfig &&
        !dynamic_cast<const TransformsAdditionalConfig*>(obstacle.AdditionalConfig.get()))
      problems.Add(PlaceOf(map, "stateable obstacle", obstacle),
                   "AdditionalConfig: it can only be a TransformsAdditionalConfig; Obstacles do all else");
  }
  for (const InteractionButtonConfig& button : map.InteractionButtons) {
    // MapScenes leaves out a button without a Scenario, so this is where its absence shows.
    if (!button.Scenario)
      problems.Add(PlaceOf(map, "interaction button", button), "it needs the Scenario that it begins");
  }
  for (const TeleportConfig& teleport : map.Teleports) {
    CheckTarget(config, PlaceOf(map, "teleport", teleport), teleport, problems);
  }
}

}  // namespace Varnholt::Common
