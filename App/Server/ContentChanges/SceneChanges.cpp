#include <map>

#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/ContentChanges/ContentChanges.h"
#include "App/Server/ContentChanges/Past.h"
#include "App/Server/MapObjects/PlacedObjects.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

// What scenes have made of one thing about one object, such as the place of an obstacle.
struct History {
  // By the scenes behind the hero, one after the other.
  std::vector<SceneResult> Results;
  // By scenes of objects. The hero may have seen these at any time.
  std::vector<SceneResult> Undated;

  // A value that neither the map nor an earlier scene has set comes from the player or from a later scene,
  // and stays.
  template <class Value>
  bool IsOutdated(Value SceneResult::*member, Value now, Value placed) const {
    return now != Results.back().*member && !std::ranges::count(Undated, now, member) &&
           (now == placed || std::ranges::count(Results, now, member));
  }
};

template <class Config, class Id, class Record, class Saved, class Value>
void Settle(StorageManager& storage, const std::vector<Config>& objects, std::map<Id, Record>& records,
            const FullIdTag& object, Saved Record::*field, Value SceneResult::*member,
            const History& history) {
  const Config* const config = FindFirst(objects, &Config::FullIdTag, object);
  if (!config) return;
  const Record placed = AsPlaced(*config);
  const Record* const saved = FindIn(records, placed.Id);
  Record record = saved ? *saved : placed;
  if (!history.IsOutdated(member, static_cast<Value>(record.*field), static_cast<Value>(placed.*field)))
    return;
  record.*field = static_cast<Saved>(history.Results.back().*member);
  storage.Save(record);
  records.insert_or_assign(placed.Id, record);
}

void Settle(StorageManager& storage, WorldSerializable& world, const MapConfig& map, Trace trace,
            const FullIdTag& object, const History& history) {
  const auto settle = [&](const auto& objects, auto& records, auto field, auto member) {
    Settle(storage, objects, records, object, field, member, history);
  };
  const LockableObjectSerializable* const machine = FindIn(world.LockableObjectsById, object.Id);
  switch (trace) {
    case Trace::MonsterAwake:
      return settle(map.Monsters, world.MonsterById, &MonsterSerializable::State, &SceneResult::IsOn);
    case Trace::MonsterPeaceful:
      return settle(map.Monsters, world.MonsterById, &MonsterSerializable::PeacefulState, &SceneResult::IsOn);
    case Trace::ObstaclePlace:
      settle(map.Obstacles, world.ObstaclesById, &ObstacleSerializable::TransformIdx, &SceneResult::Place);
      return settle(map.StateableObstacles, world.StateableObstaclesById,
                    &StateableObstacleSerializable::TransformIdx, &SceneResult::Place);
    case Trace::ObstacleState:
      return settle(map.StateableObstacles, world.StateableObstaclesById,
                    &StateableObstacleSerializable::StateIdx, &SceneResult::State);
    case Trace::AreaShown:
      settle(map.Obstacles, world.ObstaclesById, &ObstacleSerializable::IsInteractionAreaShown,
             &SceneResult::IsOn);
      settle(map.StateableObstacles, world.StateableObstaclesById,
             &StateableObstacleSerializable::IsInteractionAreaShown, &SceneResult::IsOn);
      // A machine that is turned off has no area any more.
      if (machine && !machine->IsTurnedOn) return;
      return settle(map.LockableObjects, world.LockableObjectsById,
                    &LockableObjectSerializable::IsInteractionAreaShown, &SceneResult::IsOn);
    case Trace::TurnedOn:
      // A machine that the hero has opened stays.
      if (machine && machine->IsUnlocked) return;
      return settle(map.LockableObjects, world.LockableObjectsById, &LockableObjectSerializable::IsTurnedOn,
                    &SceneResult::IsOn);
    case Trace::None:
    case Trace::Unsaved:
    case Trace::Token: return;
  }
}

}  // namespace

void SettleScenes(StorageManager& storage, GameSerializable& save, const GameConfig& config,
                  const Past& past) {
  const MapConfig& map = config.GetMapConfig(save.GameWorld.Map.MapName);
  std::map<std::pair<Trace, FullIdTag>, History> changes;
  for (const SceneResult& result : past.Results) {
    if (result.Object.MapId == map.Id) changes[{result.Trace, result.Object}].Results.push_back(result);
  }
  for (const SceneResult& result : past.UndatedResults) {
    const auto change = changes.find({result.Trace, result.Object});
    if (change != changes.end()) change->second.Undated.push_back(result);
  }
  for (const auto& [what, history] : changes)
    Settle(storage, save.GameWorld, map, what.first, what.second, history);
}

}  // namespace Varnholt::Server
