#include "Configs/Checks/Story.h"

#include <algorithm>
#include <span>

#include "Configs/Checks/Problems.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/Deposits/ResourceDepositType.h"
#include "Configs/GameConfig.h"
#include "Configs/Monsters/MonsterType.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

Story::Story(const GameConfig& config, const TileRegistry& tiles)
    : _config(config), _explorer(config, tiles) {
  if (!config.PlanetsConfig.Planets.empty()) Arrive(config.PlanetsConfig.Planets[0]);
}

void Story::Arrive(const PlanetConfig& planet) {
  _planets.insert(planet.Id);
  _explorer.Arrive(planet.MainLocation);
}

void Story::Begin(const QuestLocator& locator) {
  const QuestGroupConfig& group = _config.QuestTreeConfig.QuestLines[static_cast<size_t>(locator.LineIdx)]
                                      .QuestGroups[static_cast<size_t>(locator.GroupIdx)];
  if (const PlanetConfig* const planet = _config.PlanetsConfig.GetPlanetById(group.EventOrPlanetName))
    Arrive(*planet);
  _dialogs.clear();
  Explore();
  _explorer.BeginQuest();
}

void Story::Explore() {
  _explorer.Explore([&](const MapScene& begun) { Miss(*begun.Scene, begun.Source); });
}

void Story::Miss(const ScenarioConfig& scene, const FullIdTag& source) {
  for (const std::shared_ptr<IScenarioPhaseConfig>& phase : scene.Phases) Miss(phase->Result(), source);
}

void Story::Miss(const SceneResult& result, const FullIdTag& source) {
  const bool isTurnedOff = result.Trace == Trace::TurnedOn && !result.IsOn;
  if (isTurnedOff && result.Object != source && !ByQuests().HasOpened(result.Object))
    _gone.insert(result.Object);
}

std::string Story::FaultOf(const MapConfig& map, const LockableConfig& lockable) const {
  const std::string fault = ByQuests().FaultOfLand(map, lockable);
  return fault.empty() ? ByQuests().FaultOfPrice(lockable) : fault;
}

std::string Story::Open(const FullIdTag& tag) {
  const MapConfig* const map = ByQuests().FindMap(tag.MapId);
  std::string fault = tag.ToString() + " is nothing that can be opened";
  if (map) {
    VisitLockables(*map, [&](const std::string&, const auto& lockable) {
      if (lockable.FullIdTag != tag) return;
      fault = FaultOf(*map, lockable);
      if (fault.empty()) fault = _explorer.FaultOfTokens(lockable);
      if (fault.empty() && lockable.IsLocked() && _gone.contains(tag))
        fault = fmt::format("a scene takes {} off the map before it is paid", tag.ToString());
      // One missing piece of land is told of once, and not with all that lies behind it.
      if (!fault.empty()) _explorer.Carry(lockable.Position());
    });
  }
  _explorer.Open(tag);
  return fault;
}

std::string Story::Fight(const KillsQuestPhaseConfig& kills) {
  if (kills.Amount <= 0) return "Amount must be more than 0";
  const int there = ByQuests().CountMonsters(kills.MonsterType);
  int& beaten = _beaten[kills.MonsterType];
  beaten += kills.Amount;
  if (there == 0) return ByQuests().FaultOfMonsters(kills.MonsterType);
  return beaten <= there ? ""
                         : fmt::format("quests want {} {}, and open land has {} that never come back", beaten,
                                       Engine::EnumName(kills.MonsterType), there);
}

std::string Story::FaultOfNewMaps() {
  for (const MapConfig* const map : _explorer.Reached().Maps()) {
    // From everywhere the hero can travel to another planet, once he knows two.
    if (_known.insert(map->Id).second && _planets.size() < 2 && !_explorer.CanLeave(*map))
      return fmt::format(
          "the hero can get to {}, but not back: it needs a Teleport that is free, or that he "
          "can pay with what is there",
          map->Id);
  }
  return {};
}

// A scene that waits for land holds up all others, and journeys.
std::string Story::Begin(const ScenarioConfig& scene) {
  std::string fault;
  for (const std::shared_ptr<IScenarioPhaseConfig>& phase : scene.Phases) {
    if (const auto* const talk = dynamic_cast<const ShowDialog_ScenarioPhaseConfig*>(phase.get()))
      _dialogs.insert(talk->DialogId);
    const auto* const wait = dynamic_cast<const WaitingLockableUnlock_ScenarioPhaseConfig*>(phase.get());
    const MapConfig* const map = wait ? ByQuests().FindMap(wait->LockableId.MapId) : nullptr;
    const std::optional<HexCoords> land = map ? HexCoords::Parse(wait->LockableId.Id) : std::nullopt;
    if (land && !ByQuests().IsOpen(*map, *land))
      fault =
          fmt::format("the scene {} waits for hex {}, which has to be open before", scene.Id, land->ToText());
  }
  for (const std::shared_ptr<IScenarioPhaseConfig>& phase : scene.Phases) {
    const auto* const look =
        dynamic_cast<const SetCameraStaticTargetActivity_ScenarioPhaseConfig*>(phase.get());
    const MapConfig* const map = look ? ByQuests().FindMap(look->FullIdTag.MapId) : nullptr;
    const std::string away = map ? ByQuests().FaultOfWay(*map) : "";
    if (!away.empty())
      fault = fmt::format("the scene {} looks at {}, but {}", scene.Id, look->FullIdTag.ToString(), away);
  }
  const std::optional<glm::vec3> place = FindLastPlaceOfHero({.Scene = &scene});
  if (place && !ByQuests().HasLand(*place))
    fault = fmt::format("the scene {} leaves the hero at [{}, {}, {}], where no open land is", scene.Id,
                        place->x, place->y, place->z);
  Miss(scene, {});
  _explorer.Play(scene);
  return fault;
}

std::string Story::Begin(const IQuestPhaseConfig& phase) {
  Miss(phase.Result(), {});
  _explorer.Note(phase.Result());
  if (const auto* const talk = dynamic_cast<const ShowDialogQuestPhaseConfig*>(&phase))
    _dialogs.insert(talk->DialogId);
  const auto* const run = dynamic_cast<const RunScenarioQuestPhaseConfig*>(&phase);
  const ScenarioConfig* const scene =
      run ? _config.ScenariosConfig.GetScenarioById(run->ScenarioId) : nullptr;
  const std::string fault = scene ? Begin(*scene) : "";
  if (!IsPassedAtOnce(phase)) Explore();
  return fault;
}

bool Story::IsPassedAtOnce(const IQuestPhaseConfig& phase) const {
  // Nobody walks on while somebody speaks.
  const auto* const words = dynamic_cast<const WaitingFinishDialogQuestPhaseConfig*>(&phase);
  if (words) return _dialogs.contains(words->DialogId);
  return dynamic_cast<const ShowDialogQuestPhaseConfig*>(&phase) ||
         dynamic_cast<const SetInteractionAreaVisibilityOnObjectQuestPhaseConfig*>(&phase);
}

std::string Story::Do(const IQuestPhaseConfig& phase) {
  // The use that it waits for may begin a scene that takes the ring away.
  const auto* const use = dynamic_cast<const WaitingInteractionWithObjectQuestPhaseConfig*>(&phase);
  const std::string faultOfUse = use ? FaultOf(*use) : "";
  if (const std::string fault = Begin(phase); !fault.empty()) return fault;
  if (const FullIdTag* const lockable = phase.ToOpen()) return Open(*lockable);
  if (const auto* const kills = dynamic_cast<const KillsQuestPhaseConfig*>(&phase)) return Fight(*kills);
  if (const auto* const wanted = dynamic_cast<const ResourcesQuestPhaseConfig*>(&phase))
    return FaultOf(*wanted);
  if (const auto* const deposit = dynamic_cast<const GatherNonRecoverableDepositQuestPhaseConfig*>(&phase))
    return FaultOf(*deposit);
  if (use) return faultOfUse;
  if (const auto* const visit = dynamic_cast<const WaitingMinDistanceToObjectQuestPhaseConfig*>(&phase))
    return FaultOf(*visit);
  if (const auto* const outfit = dynamic_cast<const EquipSkinQuestPhaseConfig*>(&phase)) {
    const SkinConfig* const skin = _config.SkinsConfig.GetSkinConfig(outfit->SkinId);
    if (!skin) return fmt::format("there is no skin {}", outfit->SkinId);
    const bool costsMoney = skin->IsRealPrice || skin->ObtainMethod == ObtainType::Subscription;
    return costsMoney ? fmt::format("only who pays money has the skin {}", outfit->SkinId) : "";
  }
  if (const auto* const wait = dynamic_cast<const WaitingFinishDialogQuestPhaseConfig*>(&phase))
    return FaultOfWords(wait->DialogId);
  if (const auto* const several = dynamic_cast<const ParallelSubQuestPhaseConfig*>(&phase))
    return DoInAnyOrder(several->Quests);
  return {};
}

// What one sub-quest opens may be what another one waits for.
std::string Story::DoInAnyOrder(const std::vector<QuestConfigBase>& quests) {
  std::vector<std::span<const std::shared_ptr<IQuestPhaseConfig>>> left;
  for (const QuestConfigBase& quest : quests) left.emplace_back(quest.Phases);
  const auto doNext = [&](auto& phases) {
    if (phases.empty() || !Story(*this).Do(*phases.front()).empty()) return false;
    Do(*phases.front());
    phases = phases.subspan(1);
    return true;
  };
  while (std::ranges::any_of(left, doNext)) {
  }
  std::string fault;
  for (const auto& phases : left) {
    for (const std::shared_ptr<IQuestPhaseConfig>& phase : phases) {
      const std::string next = Do(*phase);
      if (fault.empty()) fault = next;
    }
  }
  return fault;
}

// An arrow may point at land that is for sale.
std::string Story::FaultOf(const FullIdTag& pointer) const {
  const MapConfig* const map = ByQuests().FindMap(pointer.MapId);
  const MapPointConfig* const point = map ? map->GetMapPointConfigForQuestPointerByFullId(pointer) : nullptr;
  const HexConfig* const hex = point ? map->GetHexConfig(point->Coords) : nullptr;
  return !hex || ByQuests().IsOpen(*map, point->Coords) ? "" : FaultOf(*map, *hex);
}

void Story::Take(const ItemAmounts& rewards) {
  const std::vector<int>& levels = _config.HeroConfig.ExperienceLevels;
  for (const ItemAmountSerializable& reward : rewards) {
    if (reward.ItemType == ItemType::Experience) _experience += reward.Amount;
  }
  const int last = static_cast<int>(levels.size()) - 1;
  while (_level < last && _experience >= levels[_level]) _experience -= levels[_level++];
  _explorer.Rise(_level);
  _explorer.Take(rewards);
}

void Story::CheckEnd(Problems& problems) {
  Explore();
  std::set<ResourceDepositType> told;
  const Reach& reach = _explorer.Reached();
  for (const MapConfig* const map : reach.Maps()) {
    VisitLockables(*map, [&](const std::string& place, const LockableConfig& lockable) {
      // Land that waits for other land is left out: only the first in the row is told.
      if (reach.IsOpen(lockable) || !reach.FaultOfLand(*map, lockable).empty()) return;
      const std::string fault = reach.FaultOfPrice(lockable);
      problems.Add(place, "nobody can ever pay for it: {}",
                   fault.empty() ? _explorer.FaultOfTokens(lockable) : fault);
    });
    for (const ResourceDepositConfig& deposit : map->ResourceDeposits) {
      const ResourceDepositTypeConfig& type = _config.GameObjectConfigs.GetResourceDepositType(deposit.Type);
      if (!reach.CanWork(type) && told.insert(type.Type).second)
        problems.Add(fmt::format("GameObjectConfigs.ResourceDeposits: {}", Engine::EnumName(type.Type)),
                     "MinToolLevel {} is more than workbenches ever give", type.MinToolLevel);
    }
  }
  for (const RaidPlanetConfig& planet : _config.FeaturesConfig.RaidsConfig.Planets) {
    for (const RaidLevelConfig& raid : planet.Levels) {
      if (raid.MinHeroLevel > _level)
        problems.Add(fmt::format("FeaturesConfig.RaidsConfig: raid {}", raid.GlobalIdx),
                     "MinHeroLevel {} is more than quests ever give", raid.MinHeroLevel);
      const std::string fault = raid.Map ? _explorer.FaultOfRaid(*raid.Map) : "";
      if (!fault.empty()) problems.Add("maps/" + raid.Map->Id, "nobody can win this raid: {}", fault);
    }
  }
}

}  // namespace Varnholt::Common
