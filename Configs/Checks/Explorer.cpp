#include "Configs/Checks/Explorer.h"

#include <algorithm>

#include "Configs/Checks/TokenChecks.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

Explorer::Explorer(const GameConfig& config, const TileRegistry& tiles)
    : _config(config),
      _reach(config, tiles),
      _byQuests(config, tiles),
      _tokensAhead(FindTokensAhead(config)) {
  for (const MapScene& scene : FindMapScenes(config)) _scenes.push_back({scene});
}

void Explorer::Arrive(const std::string& mapId) {
  _reach.Arrive(mapId);
  _byQuests.Arrive(mapId);
}

void Explorer::Carry(const glm::vec3& place) {
  _reach.Carry(place);
  _byQuests.Carry(place);
}

void Explorer::Rise(int level) {
  _reach.Rise(level);
  _byQuests.Rise(level);
}

void Explorer::Open(const FullIdTag& lockable) {
  _byQuests.Open(lockable);
  OpenAlone(lockable);
}

void Explorer::OpenAlone(const FullIdTag& lockable) {
  _reach.Open(lockable);
  const MapConfig* const map = _reach.FindMap(lockable.MapId);
  if (!map) return;
  if (const HexConfig* const hex = FindFirst(map->HexField, &HexConfig::FullIdTag, lockable))
    _tokensAhead.erase(hex->OnUnlockHexToken);
  if (const auto* const object = FindFirst(map->LockableObjects, &LockableObjectConfig::FullIdTag, lockable))
    Take(object->RewardsOnUnlock);
}

void Explorer::Take(const ItemAmounts& rewards) {
  _reach.Take(rewards);
  _byQuests.Take(rewards);
  for (const ItemAmountSerializable& reward : rewards) {
    if (reward.ItemType == ItemType::Token) _tokensAhead.erase(reward.Data);
  }
}

void Explorer::Note(const SceneResult& result) {
  _reach.Note(result);
  _byQuests.Note(result);
  Remember(result);
}

void Explorer::Play(const ScenarioConfig& scene) {
  _reach.Play(scene);
  _byQuests.Play(scene);
  for (const std::shared_ptr<IScenarioPhaseConfig>& phase : scene.Phases) Remember(phase->Result());
}

void Explorer::Remember(const SceneResult& result) {
  if (result.Trace == Trace::Token) _tokensAhead.erase(result.Token);
  if (result.Trace == Trace::AreaShown) _areas[result.Object] = result.IsOn;
}

std::string Explorer::FaultOfTokens(const LockableConfig& lockable) const {
  for (const ItemAmounts* const list : lockable.AllRequirements()) {
    for (const ItemAmountSerializable& requirement : *list) {
      if (requirement.ItemType == ItemType::Token && _tokensAhead.contains(requirement.Data))
        return fmt::format("it waits for the token {}, which comes later", requirement.Data);
    }
  }
  return {};
}

bool Explorer::IsAreaShown(const FullIdTag& object, bool isShownAtFirst) const {
  const bool* const isShown = FindIn(_areas, object);
  return isShown ? *isShown : isShownAtFirst;
}

bool Explorer::CanSee(const MapScene& scene) const {
  if (!_reach.LeadsTo(*scene.Map)) return false;
  if (scene.Opened) return _reach.IsOpen(*scene.Opened);
  return !scene.Area ||
         (IsAreaShown(scene.Source, scene.IsAreaShown) && _reach.CanTouch(*scene.Map, *scene.Area));
}

bool Explorer::OpenAll() {
  std::vector<FullIdTag> next;
  for (const MapConfig* const map : _reach.Maps()) {
    VisitLockables(*map, [&](const std::string&, const LockableConfig& lockable) {
      if (!_reach.IsOpen(lockable) && _reach.FaultOfLand(*map, lockable).empty() &&
          _reach.FaultOfPrice(lockable).empty() && FaultOfTokens(lockable).empty())
        next.push_back(lockable.FullIdTag);
    });
  }
  for (const FullIdTag& lockable : next) OpenAlone(lockable);
  _byQuests.TakeFrom(_reach);
  return !next.empty();
}

// One thing may bring the next.
void Explorer::Explore(const std::function<void(const MapScene&)>& see) {
  for (bool isNew = true; isNew;) {
    isNew = OpenAll();
    for (Occasion& scene : _scenes) {
      if (scene.IsSeen || !CanSee(scene)) continue;
      scene.IsSeen = isNew = true;
      see(scene);
      Play(*scene.Scene);
    }
  }
}

void Explorer::BeginQuest() {
  for (Occasion& scene : _scenes) scene.IsOfPast = scene.IsSeen;
}

bool Explorer::HasHeard(const std::string& dialog) const {
  return std::ranges::any_of(
      _scenes, [&](const Occasion& scene) { return scene.IsSeen && scene.Scene->ShowsDialog(dialog); });
}

bool Explorer::CanHear(const std::string& dialog) const {
  return std::ranges::any_of(_scenes, [&](const Occasion& scene) {
    return scene.Scene->ShowsDialog(dialog) &&
           (scene.IsRepeated ? CanSee(scene) : scene.IsSeen && !scene.IsOfPast);
  });
}

bool Explorer::CanLeave(const MapConfig& map) const {
  Explorer alone = *this;
  alone._reach.StayOn(map);
  alone.Explore([](const MapScene&) {});
  const PlanetConfig* const planet = _config.PlanetsConfig.GetPlanetByMap(map.Id);
  const MapConfig* const home = planet ? _reach.FindMap(planet->MainLocation) : nullptr;
  return !home || alone._reach.LeadsTo(*home);
}

std::string Explorer::FaultOfRaid(const MapConfig& map) const {
  Explorer there = *this;
  there.Arrive(map.Id);
  there.Explore([](const MapScene&) {});
  for (const MonsterConfig& monster : map.Monsters) {
    if (const std::string fault = there._reach.FaultOf(map, monster); !fault.empty()) return fault;
  }
  return {};
}

}  // namespace Varnholt::Common
