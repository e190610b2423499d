#include "Configs/Checks/Story.h"

#include <algorithm>
#include <span>

#include "Configs/Checks/DataWalk.h"
#include "Configs/Checks/Problems.h"
#include "Configs/Checks/TokenChecks.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/Deposits/ResourceDepositType.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Monsters/MonsterType.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Vocabulary/HexGrid.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Common {
namespace {

// All that has to be so before it can be paid.
ItemAmounts ConditionsOf(const LockableConfig& lockable) {
  ItemAmounts conditions = lockable.ShowRequirements;
  for (const ItemAmounts* const more :
       {&lockable.PlatformShowRequirements, &lockable.PlatformUnlockRequirements})
    conditions.insert(conditions.end(), more->begin(), more->end());
  return conditions;
}

}  // namespace

Story::Story(const GameConfig& config, const TileRegistry& tiles)
    : _config(config), _reach(config, tiles), _tokensAhead(FindTokensOfQuests(config)) {
  WatchScenesOfMaps();
  if (!config.PlanetsConfig.Planets.empty()) _reach.Arrive(config.PlanetsConfig.Planets[0].MainLocation);
}

void Story::Begin(const QuestLocator& locator) {
  const QuestGroupConfig& group = _config.QuestTreeConfig.QuestLines[static_cast<size_t>(locator.LineIdx)]
                                      .QuestGroups[static_cast<size_t>(locator.GroupIdx)];
  if (const PlanetConfig* const planet = _config.PlanetsConfig.GetPlanetById(group.EventOrPlanetName))
    _reach.Arrive(planet->MainLocation);
  _dialogs.clear();
}

// These scenes count from the start, because nobody knows when the player comes to them.
void Story::WatchScenesOfMaps() {
  for (const std::shared_ptr<MapConfig>& map : _config.MapConfigs) {
    WalkData(MapConfig::Description(), map.get(), "",
             [&](const std::string&, const Engine::Field&, const Engine::Type& type, const void* value) {
               if (&type != &Engine::TypeOf<ScenarioRef>()) return;
               if (const ScenarioRef& scene = *static_cast<const ScenarioRef*>(value))
                 Watch(*scene, _dialogsOfMaps);
             });
  }
}

void Story::Watch(const ScenarioConfig& scene, std::set<std::string>& dialogs) {
  for (const std::shared_ptr<IScenarioPhaseConfig>& phase : scene.Phases) {
    Note(phase->Result());
    if (const auto* const talk = dynamic_cast<const ShowDialog_ScenarioPhaseConfig*>(phase.get()))
      dialogs.insert(talk->DialogId);
    if (const auto* const place = dynamic_cast<const SetHeroPoint_ScenarioPhaseConfig*>(phase.get()))
      _reach.Carry(place->Position);
  }
}

void Story::Note(const SceneResult& result) {
  if (result.Trace == Trace::Token) _tokensAhead.erase(result.Token);
  if (result.Trace == Trace::MonsterAwake) _reach.Wake(result.Object);
  // A gate that is gone is as good as open.
  if (result.Trace == Trace::TurnedOn && result.Value == 0) _reach.Open(result.Object);
}

std::string Story::FaultOf(const MapConfig& map, const LockableConfig& lockable) const {
  const std::string fault = FaultOfLand(map, lockable);
  return fault.empty() ? FaultOfPrice(lockable) : fault;
}

std::string Story::FaultOfLand(const MapConfig& map, const LockableConfig& lockable) const {
  const bool isHex = lockable.FullIdTag.ObjectType == ObjectType::Hex;
  const std::optional<HexCoords> ground = isHex ? lockable.UnlockerPlatformParentHex : lockable.Coords;
  // A gate may belong to the land behind it.
  const bool isBeside = !isHex && _reach.IsOpen(map, lockable.Coords) &&
                        _reach.HasWayTo(map, lockable.Position(), HexGrid::InnerRadius);
  std::string fault = ground && !isBeside ? _reach.FaultOfWay(map, *ground) : "";
  if (!fault.empty()) return fault;
  for (const ItemAmountSerializable& condition : ConditionsOf(lockable)) {
    const std::optional<HexCoords> hex = HexCoords::Parse(condition.Data);
    if (condition.ItemType == ItemType::HexUnlocked && hex && !_reach.IsOpen(map, *hex))
      return fmt::format("hex {} has to be open before", hex->ToText());
  }
  return {};
}

std::string Story::FaultOfPrice(const LockableConfig& lockable) const {
  for (const ItemAmountSerializable& condition : ConditionsOf(lockable)) {
    if (condition.ItemType == ItemType::HeroLevel && condition.Amount > _level)
      return fmt::format("it asks for level {}, and quests have given {}", condition.Amount, _level);
  }
  for (const ItemAmountSerializable& price : lockable.UnlockPrice) {
    if (!StaticCaches::IsItem(StaticCaches::ResourceItems, price.ItemType)) continue;
    if (std::string fault = _reach.FaultOf(price.ItemType); !fault.empty()) return fault;
  }
  return {};
}

std::string Story::FaultOfTokens(const LockableConfig& lockable) const {
  for (const ItemAmounts* const list : lockable.AllRequirements()) {
    for (const ItemAmountSerializable& requirement : *list) {
      if (requirement.ItemType == ItemType::Token && _tokensAhead.contains(requirement.Data))
        return fmt::format("it waits for the token {}, which comes later", requirement.Data);
    }
  }
  return {};
}

std::string Story::Open(const FullIdTag& tag) {
  const MapConfig* const map = _reach.FindMap(tag.MapId);
  std::string fault;
  if (map) {
    VisitLockables(*map, [&](const std::string&, const auto& lockable) {
      if (lockable.FullIdTag != tag) return;
      fault = FaultOf(*map, lockable);
      if (fault.empty()) fault = FaultOfTokens(lockable);
      // One missing piece of land is told of once, and not with all that lies behind it.
      if (!fault.empty()) _reach.Carry(lockable.Position());
    });
  }
  _reach.Open(tag);
  return fault;
}

std::string Story::Fight(const KillsQuestPhaseConfig& kills) {
  const std::string name = Engine::EnumName(kills.MonsterType);
  const int there = _reach.CountMonsters(kills.MonsterType);
  int& beaten = _beaten[kills.MonsterType];
  beaten += kills.Amount;
  if (there == 0 && _reach.IsAsleep(kills.MonsterType))
    return fmt::format("{} is hidden, and no scene before has an EnableMonster for it", name);
  if (there == 0) return fmt::format("no open land has a {}, and raids do not count", name);
  return beaten <= there ? ""
                         : fmt::format("quests want {} {}, and open land has {} that never come back", beaten,
                                       name, there);
}

std::string Story::FaultOf(const ResourcesQuestPhaseConfig& wanted) const {
  const ItemAmountSerializable& item = wanted.Resource;
  if (StaticCaches::IsItem(StaticCaches::ToolItems, item.ItemType)) {
    const int tier = _reach.TierOf(static_cast<ToolType>(item.ItemType));
    return tier >= item.Amount ? ""
                               : fmt::format("workbenches have given {} of tier {} at most",
                                             Engine::EnumName(item.ItemType), tier);
  }
  const std::string fault = _reach.FaultOf(item.ItemType);
  if (fault.empty() && dynamic_cast<const GatherResourceQuestPhaseConfig*>(&wanted) &&
      !_reach.FaultOfDeposits(item.ItemType).empty())
    return fmt::format("{} comes out of no deposit yet; GetResource counts it wherever it is from",
                       Engine::EnumName(item.ItemType));
  return fault;
}

std::string Story::FaultOf(const GatherNonRecoverableDepositQuestPhaseConfig& wanted) const {
  const FullIdTag& tag = wanted.FullIdTag;
  const MapConfig* const map = _reach.FindMap(tag.MapId);
  const auto idOf = [](const ResourceDepositConfig& deposit) { return std::to_string(deposit.Id); };
  const ResourceDepositConfig* const deposit = map ? FindFirst(map->ResourceDeposits, idOf, tag.Id) : nullptr;
  // Other checks tell of a missing deposit.
  if (!deposit) return {};
  const ResourceDepositTypeConfig& type = _config.GameObjectConfigs.GetResourceDepositType(deposit->Type);
  if (!type.NonRecoverable || wanted.Amount > 1)
    return fmt::format("{} must be NonRecoverable, and is used up once", tag.ToString());
  const std::string fault = _reach.FaultOfWay(*map, deposit->Coords);
  return fault.empty() ? _reach.FaultOfDeposits(type.ResourceType) : fault;
}

std::string Story::FaultOf(const WaitingMinDistanceToObjectQuestPhaseConfig& visit) const {
  const MapConfig* const map = _reach.FindMap(visit.ObjectId.MapId);
  if (!map) return {};
  std::string fault;
  VisitTags(*map, [&]<class T>(const FullIdTag& tag, const T& object) {
    // Scenes may move such an obstacle.
    if constexpr (std::is_base_of_v<ObstaclePlacementConfig, T>) {
      if (dynamic_cast<const TransformsAdditionalConfig*>(object.AdditionalConfig.get())) return;
    }
    if (tag != visit.ObjectId || _reach.HasWayTo(*map, object.Position(), visit.MinDistanceToObject)) return;
    fault = _reach.FaultOfWay(*map, HexCoords::FromPoint(object.Position()));
    if (fault.empty())
      fault = fmt::format("nobody comes within {} units of {}", visit.MinDistanceToObject, tag.ToString());
  });
  return fault;
}

void Story::Begin(const IQuestPhaseConfig& phase) {
  Note(phase.Result());
  if (const auto* const talk = dynamic_cast<const ShowDialogQuestPhaseConfig*>(&phase))
    _dialogs.insert(talk->DialogId);
  if (const auto* const run = dynamic_cast<const RunScenarioQuestPhaseConfig*>(&phase)) {
    if (const ScenarioConfig* const scene = _config.ScenariosConfig.GetScenarioById(run->ScenarioId))
      Watch(*scene, _dialogs);
  }
}

std::string Story::Do(const IQuestPhaseConfig& phase) {
  Begin(phase);
  if (const auto* const land = dynamic_cast<const UnlockHexWithAnimationQuestPhaseConfig*>(&phase))
    return Open(land->LockableId);
  if (const auto* const object = dynamic_cast<const UnlockLockableQuestPhaseConfig*>(&phase))
    return Open(object->LockableId);
  if (const auto* const kills = dynamic_cast<const KillsQuestPhaseConfig*>(&phase)) return Fight(*kills);
  if (const auto* const wanted = dynamic_cast<const ResourcesQuestPhaseConfig*>(&phase))
    return FaultOf(*wanted);
  if (const auto* const deposit = dynamic_cast<const GatherNonRecoverableDepositQuestPhaseConfig*>(&phase))
    return FaultOf(*deposit);
  if (const auto* const visit = dynamic_cast<const WaitingMinDistanceToObjectQuestPhaseConfig*>(&phase))
    return FaultOf(*visit);
  if (const auto* const outfit = dynamic_cast<const EquipSkinQuestPhaseConfig*>(&phase)) {
    const bool isThere = _config.SkinsConfig.GetSkinConfig(outfit->SkinId) != nullptr;
    return isThere ? "" : fmt::format("there is no skin {}", outfit->SkinId);
  }
  if (const auto* const wait = dynamic_cast<const WaitingFinishDialogQuestPhaseConfig*>(&phase)) {
    const bool isBegun = _dialogs.contains(wait->DialogId) || _dialogsOfMaps.contains(wait->DialogId);
    return isBegun ? "" : fmt::format("no phase before begins the dialogue {}", wait->DialogId);
  }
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
  const MapConfig* const map = _reach.FindMap(pointer.MapId);
  const MapPointConfig* const point = map ? map->GetMapPointConfigForQuestPointerByFullId(pointer) : nullptr;
  const HexConfig* const hex = point ? map->GetHexConfig(point->Coords) : nullptr;
  return !hex || _reach.IsOpen(*map, point->Coords) ? "" : FaultOf(*map, *hex);
}

void Story::Take(const ItemAmounts& rewards) {
  const std::vector<int>& levels = _config.HeroConfig.ExperienceLevels;
  for (const ItemAmountSerializable& reward : rewards) {
    if (reward.ItemType == ItemType::Experience) _experience += reward.Amount;
  }
  while (_level < static_cast<int>(levels.size()) && _experience >= levels[_level])
    _experience -= levels[_level++];
}

// One opening may bring the next.
void Story::OpenTheRest() {
  for (bool isNew = true; isNew;) {
    isNew = false;
    for (const MapConfig* const map : _reach.Maps()) {
      VisitLockables(*map, [&](const std::string&, const LockableConfig& lockable) {
        if (_reach.IsOpen(lockable) || !FaultOf(*map, lockable).empty()) return;
        _reach.Open(lockable.FullIdTag);
        isNew = true;
      });
    }
  }
}

void Story::CheckEnd(Problems& problems) {
  OpenTheRest();
  std::set<ResourceDepositType> told;
  for (const MapConfig* const map : _reach.Maps()) {
    VisitLockables(*map, [&](const std::string& place, const LockableConfig& lockable) {
      // Land that waits for other land is left out: only the first in the row is told.
      if (_reach.IsOpen(lockable) || !FaultOfLand(*map, lockable).empty()) return;
      problems.Add(place, "nobody can ever pay for it: {}", FaultOfPrice(lockable));
    });
    for (const ResourceDepositConfig& deposit : map->ResourceDeposits) {
      const ResourceDepositTypeConfig& type = _config.GameObjectConfigs.GetResourceDepositType(deposit.Type);
      if (!_reach.CanWork(type) && told.insert(type.Type).second)
        problems.Add(fmt::format("GameObjectConfigs.ResourceDeposits: {}", Engine::EnumName(type.Type)),
                     "MinToolLevel {} is more than workbenches ever give", type.MinToolLevel);
    }
  }
  for (const RaidPlanetConfig& planet : _config.FeaturesConfig.RaidsConfig.Planets) {
    for (const RaidLevelConfig& raid : planet.Levels) {
      if (raid.MinHeroLevel > _level)
        problems.Add(fmt::format("FeaturesConfig.RaidsConfig: raid {}", raid.GlobalIdx),
                     "MinHeroLevel {} is more than quests ever give", raid.MinHeroLevel);
    }
  }
}

}  // namespace Varnholt::Common
