#include "Configs/Checks/SceneChecks.h"

#include <algorithm>
#include <map>
#include <set>

#include "Configs/Checks/MapChecks.h"
#include "Configs/Checks/MapScenes.h"
#include "Configs/Checks/Problems.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/GameConfig.h"
#include "Configs/Hexes/TileRegistry.h"
#include "Configs/Lookup.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"

namespace Varnholt::Common {
namespace {

std::string PlaceOf(const ScenarioConfig& scene) {
  return "scenarios/" + scene.Id;
}

bool IsGift(const std::shared_ptr<IScenarioPhaseConfig>& phase) {
  return dynamic_cast<const GiveResourceFromObject_ScenarioPhaseConfig*>(phase.get()) != nullptr;
}

// After an interrupted scene, the next start does all that the scene leaves behind. What it had given by then
// would come twice.
void CheckGifts(const ScenarioConfig& scene, Problems& problems) {
  const auto gift = std::ranges::find_if(scene.Phases, IsGift);
  if (scene.Phases.end() - gift > 1)
    problems.Add(PlaceOf(scene), "a scene gives resources once, with its last phase");
}

// Whoever else says it may have done so long ago.
void CheckWords(const ScenarioConfig& scene, Problems& problems) {
  std::set<std::string> begun;
  for (const std::shared_ptr<IScenarioPhaseConfig>& phase : scene.Phases) {
    if (const auto* const talk = dynamic_cast<const ShowDialog_ScenarioPhaseConfig*>(phase.get()))
      begun.insert(talk->DialogId);
    const auto* const wait = dynamic_cast<const WaitingFinishDialog_ScenarioPhaseConfig*>(phase.get());
    if (wait && !begun.contains(wait->DialogId))
      problems.Add(PlaceOf(scene), "WaitingFinishDialog {0} needs a ShowDialog {0} before it",
                   wait->DialogId);
  }
}

// Whether the hero can pass the obstacle in this state; any other object has no states.
bool IsPassable(const GameConfig& config, const FullIdTag& tag, int state) {
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    const auto* const obstacle = FindFirst(map->StateableObstacles, &StateableObstacleConfig::FullIdTag, tag);
    if (!obstacle) continue;
    const auto& states = config.GameObjectConfigs.GetStateableObstacleTypeConfig(obstacle->Type).States;
    return state < 0 || (static_cast<size_t>(state) < states.size() && !states[state].HasCollider);
  }
  return false;
}

// No save keeps that a body lets the hero pass. After the next start he could be shut in.
void CheckPassages(const GameConfig& config, const ScenarioConfig& scene, Problems& problems) {
  std::map<FullIdTag, bool> passages;
  for (const std::shared_ptr<IScenarioPhaseConfig>& phase : scene.Phases) {
    if (const auto* const body = dynamic_cast<const SetCollidersActivity_ScenarioPhaseConfig*>(phase.get()))
      passages[body->FullIdTag] = !body->IsActive;
  }
  for (const std::shared_ptr<IScenarioPhaseConfig>& phase : scene.Phases) {
    const SceneResult result = phase->Result();
    const bool lasts =
        (result.Trace == Trace::TurnedOn && !result.IsOn) ||
        (result.Trace == Trace::ObstacleState && IsPassable(config, result.Object, result.State));
    if (lasts) passages.erase(result.Object);
  }
  for (const auto& [tag, isOpen] : passages) {
    if (isOpen)
      problems.Add(PlaceOf(scene),
                   "SetCollidersActivity lets the hero pass {} only until the next start: let it end with "
                   "\"IsActive\": true, or make it a stateable obstacle and use ChangeStateableObstacleState",
                   tag.ToString());
  }
}

// Who leaves and comes back could collect without end.
void CheckWelcome(const MapScene& begun, Problems& problems) {
  const bool isArrival = !begun.Area && !begun.Opened;
  if (isArrival && std::ranges::any_of(begun.Scene->Phases, IsGift))
    problems.Add(PlaceOf(*begun.Scene),
                 "it would give its resources each time that the hero comes to {}: let a quest give them",
                 begun.Map->Id);
}

// The ids of all hexes that are open when the scene begins, because nobody gets to its source without them.
std::set<int> FindLandOf(const MapScene& begun) {
  std::vector<int> next;
  if (begun.Opened) {
    const std::set<int> conditions = FindConditions(*begun.Map, *begun.Opened);
    next.assign(conditions.begin(), conditions.end());
    next.push_back(begun.Opened->Coords.ToId());
  } else if (begun.Area) {
    next.push_back(HexCoords::FromPoint(begun.Area->Transform.Position).ToId());
  }
  std::set<int> land;
  while (!next.empty()) {
    const int id = next.back();
    next.pop_back();
    const HexConfig* const hex = begun.Map->GetHexConfig(HexCoords::From(id));
    if (!hex || !land.insert(id).second) continue;
    for (const int condition : FindConditions(*begun.Map, *hex)) next.push_back(condition);
  }
  return land;
}

// The hero does not stay where there is no land.
void CheckPlace(const MapScene& begun, const TileRegistry& tiles, Problems& problems) {
  const std::optional<glm::vec3> place = FindLastPlaceOfHero(begun);
  if (!place) return;
  const HexConfig* const hex = begun.Map->GetHexConfig(HexCoords::FromPoint(*place));
  if (!hex || !tiles.GetTileConfig(hex->BiomeId, hex->TileId).IsWalkable)
    problems.Add(PlaceOf(*begun.Scene), "{} has no land to walk on at [{}, {}, {}], where it leaves the hero",
                 begun.Map->Id, place->x, place->y, place->z);
}

// A scene that waits holds up all others, and journeys. The story tells whether quests begin theirs in time.
void CheckWaits(const MapScene& begun, Problems& problems) {
  for (const std::shared_ptr<IScenarioPhaseConfig>& phase : begun.Scene->Phases) {
    const auto* const wait = dynamic_cast<const WaitingLockableUnlock_ScenarioPhaseConfig*>(phase.get());
    if (!wait || wait->LockableId.MapId != begun.Map->Id) continue;
    const std::optional<HexCoords> coords = HexCoords::Parse(wait->LockableId.Id);
    const HexConfig* const hex = coords ? begun.Map->GetHexConfig(*coords) : nullptr;
    if (hex && hex->IsLocked() && !FindLandOf(begun).contains(coords->ToId()))
      problems.Add(PlaceOf(*begun.Scene),
                   "it waits for hex {0}, which may be closed for long: let {0} begin it as its "
                   "OnUnlockScenario",
                   coords->ToText());
  }
}

// The camera finds only what is on the hero's map. A scene for several maps names something on each.
void CheckLooks(const MapScene& begun, Problems& problems) {
  const FullIdTag* away = nullptr;
  for (const std::shared_ptr<IScenarioPhaseConfig>& phase : begun.Scene->Phases) {
    const auto* const look =
        dynamic_cast<const SetCameraStaticTargetActivity_ScenarioPhaseConfig*>(phase.get());
    if (!look || look->FullIdTag.Id.empty()) continue;
    if (look->FullIdTag.MapId == begun.Map->Id) return;
    away = &look->FullIdTag;
  }
  if (away)
    problems.Add(PlaceOf(*begun.Scene), "the camera cannot find {} from {}: name something on that map",
                 away->ToString(), begun.Map->Id);
}

}  // namespace

void CheckScenes(const GameConfig& config, const TileRegistry& tiles, Problems& problems) {
  for (const std::shared_ptr<ScenarioConfig>& scene : config.ScenariosConfig.Scenarios) {
    CheckGifts(*scene, problems);
    CheckWords(*scene, problems);
    problems.Try(PlaceOf(*scene), [&] { CheckPassages(config, *scene, problems); });
  }
  problems.Try("maps", [&] {
    for (const MapScene& begun : FindMapScenes(config)) {
      CheckWelcome(begun, problems);
      CheckWaits(begun, problems);
      CheckPlace(begun, tiles, problems);
      CheckLooks(begun, problems);
    }
  });
}

}  // namespace Varnholt::Common
