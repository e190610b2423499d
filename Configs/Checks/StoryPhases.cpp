#include <algorithm>

#include "Configs/Checks/Bodies.h"
#include "Configs/Checks/Story.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Vocabulary/ColliderOverlaps.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

// What keeps the player from the phases of quests, kind by kind.
namespace Varnholt::Common {
namespace {

// Scenes may move such an obstacle.
template <class T>
bool Moves(const T& object) {
  if constexpr (std::is_base_of_v<ObstaclePlacementConfig, T>)
    return dynamic_cast<const TransformsAdditionalConfig*>(object.AdditionalConfig.get()) != nullptr;
  return false;
}

// Whether the object leaves the hero room so near to its middle. Deposits do once they are used up.
template <class T>
bool HasRoom(const GameConfig& config, const T& object, float distance) {
  if constexpr (requires { BodiesOf(config, object); } && !std::is_same_v<T, ResourceDepositConfig>) {
    constexpr int Steps = 24;
    const Bodies bodies = BodiesOf(config, object);
    for (int i = 0; i < Steps; ++i) {
      const glm::vec3 hero = object.Position() + RotationY(360.0f * i / Steps) * glm::vec3(0, 0, distance);
      const auto isInTheWay = [&](const ColliderConfig& body) {
        return PushOut(hero, config.HeroConfig.ColliderData.Radius, GetColliderData(body, object.Transform()))
            .has_value();
      };
      if (std::ranges::none_of(bodies, isInTheWay)) return true;
    }
    return false;
  }
  return true;
}

}  // namespace

std::string Story::FaultOf(const ResourcesQuestPhaseConfig& wanted) const {
  const ItemAmountSerializable& item = wanted.Resource;
  if (item.Amount <= 0) return "Amount must be more than 0";
  if (StaticCaches::IsItem(StaticCaches::ToolItems, item.ItemType)) {
    const int tier = ByQuests().TierOf(static_cast<ToolType>(item.ItemType));
    return tier >= item.Amount ? ""
                               : fmt::format("workbenches have given {} of tier {} at most",
                                             Engine::EnumName(item.ItemType), tier);
  }
  // Experience turns into levels, so what the hero has of it does not help.
  const bool isLevel = item.ItemType == ItemType::HeroLevel || item.ItemType == ItemType::Experience;
  const ItemType needed = isLevel ? ItemType::Experience : item.ItemType;
  if (ByQuests().ComesOnlyWithQuests(needed) &&
      (isLevel || !dynamic_cast<const HasResourceQuestPhaseConfig*>(&wanted)))
    return fmt::format("only quests give {}, and none does while this one goes on", Engine::EnumName(needed));
  const std::string fault = ByQuests().FaultOf(item.ItemType);
  if (fault.empty() && dynamic_cast<const GatherResourceQuestPhaseConfig*>(&wanted) &&
      !ByQuests().FaultOfDeposits(item.ItemType).empty())
    return fmt::format("{} comes out of no deposit yet; HasResource counts it wherever it is from",
                       Engine::EnumName(item.ItemType));
  return fault;
}

std::string Story::FaultOf(const GatherNonRecoverableDepositQuestPhaseConfig& wanted) const {
  const FullIdTag& tag = wanted.FullIdTag;
  const MapConfig* const map = ByQuests().FindMap(tag.MapId);
  const auto idOf = [](const ResourceDepositConfig& deposit) { return std::to_string(deposit.Id); };
  const ResourceDepositConfig* const deposit = map ? FindFirst(map->ResourceDeposits, idOf, tag.Id) : nullptr;
  // Other checks tell of a missing deposit.
  if (!deposit) return {};
  const ResourceDepositTypeConfig& type = _config.GameObjectConfigs.GetResourceDepositType(deposit->Type);
  if (!type.NonRecoverable || wanted.Amount != 1)
    return fmt::format("{} must be NonRecoverable, and is used up once", tag.ToString());
  const std::string fault = ByQuests().FaultOfWay(*map, deposit->Coords);
  return fault.empty() ? ByQuests().FaultOfDeposits(type.ResourceType) : fault;
}

std::string Story::FaultOf(const WaitingMinDistanceToObjectQuestPhaseConfig& visit) const {
  const MapConfig* const map = ByQuests().FindMap(visit.ObjectId.MapId);
  if (!map) return {};
  if (visit.MinDistanceToObject <= 0) return "MinDistanceToObject must be more than 0";
  if (IsNameless(visit.ObjectId.ObjectType) || visit.ObjectId.ObjectType == ObjectType::QuestPointer)
    return fmt::format("nobody can visit {}: name the hex on which it stands", visit.ObjectId.ToString());
  std::string fault;
  VisitTags(*map, [&](const FullIdTag& tag, const auto& object) {
    if (tag != visit.ObjectId) return;
    const float distance = visit.MinDistanceToObject;
    const bool hasWay = Moves(object) || ByQuests().HasWayTo(*map, object.Position(), distance);
    if (hasWay && HasRoom(_config, object, distance)) return;
    if (!hasWay) fault = ByQuests().FaultOfWay(*map, HexCoords::FromPoint(object.Position()));
    if (fault.empty()) fault = fmt::format("nobody comes within {} units of {}", distance, tag.ToString());
  });
  return fault;
}

std::string Story::FaultOf(const WaitingInteractionWithObjectQuestPhaseConfig& use) const {
  const MapConfig* const map = ByQuests().FindMap(use.ObjectId.MapId);
  if (!map) return {};
  std::string fault =
      fmt::format("only obstacles tell that somebody uses them: wait for {} with WaitingMinDistanceToObject",
                  use.ObjectId.ToString());
  const auto check = [&](const auto& obstacles, const auto& typeOf) {
    for (const auto& obstacle : obstacles) {
      if (obstacle.FullIdTag != use.ObjectId) continue;
      const ColliderData area =
          GetInteractionAreaColliderData(obstacle.Transform(), typeOf(obstacle).InteractionArea);
      fault = Moves(obstacle) || ByQuests().CanTouch(*map, area)
                  ? ""
                  : ByQuests().FaultOfWay(*map, HexCoords::FromPoint(obstacle.Position()));
      if (fault.empty() && !_explorer.IsAreaShown(use.ObjectId, IsAreaShownAtFirst(obstacle)))
        fault = fmt::format(
            "nobody can use {}: {}SetInteractionAreaVisibilityOnObject before", use.ObjectId.ToString(),
            IsAreaShownAtFirst(obstacle) ? "a scene may have taken its ring away, so it needs a "
                                         : "it needs IsInteractionEnable, or a ");
    }
  };
  const GameObjectConfigs& types = _config.GameObjectConfigs;
  check(map->Obstacles, [&](const ObstacleConfig& obstacle) -> const CollidersConfig& {
    return types.GetObstacleTypeConfig(obstacle.Type);
  });
  check(map->StateableObstacles, [&](const StateableObstacleConfig& obstacle) -> const CollidersConfig& {
    return types.GetStateableObstacleTypeConfig(obstacle.Type);
  });
  return fault;
}

std::string Story::FaultOfWords(const std::string& dialog) const {
  if (_dialogs.contains(dialog) || _explorer.CanHear(dialog)) return {};
  return _explorer.HasHeard(dialog)
             ? fmt::format(
                   "the player may have heard {} before, and it is said only once: begin it with "
                   "ShowDialog or RunScenario",
                   dialog)
             : fmt::format("no phase before begins the dialogue {}", dialog);
}

}  // namespace Varnholt::Common
