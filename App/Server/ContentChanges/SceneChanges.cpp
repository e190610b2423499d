#include <map>
#include <set>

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
  // The thing's values after the scenes behind the hero, one after the other.
  std::vector<int> Values;
  // The values that come from scenes of objects. The hero may have seen these at any time.
  std::set<int> Undated;

  // A value that neither the map nor an earlier scene has set comes from the player or from a later scene,
  // and stays.
  bool IsOutdated(int now, int placed) const {
    return now != Values.back() && !Undated.contains(now) &&
           (now == placed || std::ranges::count(Values, now));
  }
};

template <class Config, class Id, class Record, class Value>
void Settle(StorageManager& storage, const std::vector<Config>& objects, std::map<Id, Record>& records,
            const FullIdTag& object, Value Record::*field, const History& history) {
  const Config* const config = FindFirst(objects, &Config::FullIdTag, object);
  if (!config) return;
  const Record placed = AsPlaced(*config);
  const Record* const saved = FindIn(records, placed.Id);
  Record record = saved ? *saved : placed;
  if (!history.IsOutdated(static_cast<int>(record.*field), static_cast<int>(placed.*field))) return;
  record.*field = static_cast<Value>(history.Values.back());
  storage.Save(record);
  records.insert_or_assign(placed.Id, record);
}

void Settle(StorageManager& storage, WorldSerializable& world, const MapConfig& map, Trace trace,
            const FullIdTag& object, const History& history) {
  const auto settle = [&](const auto& objects, auto& records, auto field) {
    Settle(storage, objects, records, object, field, history);
  };
  const LockableObjectSerializable* const machine = FindIn(world.LockableObjectsById, object.Id);
  switch (trace) {
    case Trace::MonsterAwake: return settle(map.Monsters, world.MonsterById, &MonsterSerializable::State);
    case Trace::MonsterPeaceful:
      return settle(map.Monsters, world.MonsterById, &MonsterSerializable::PeacefulState);
    case Trace::ObstaclePlace:
      settle(map.Obstacles, world.ObstaclesById, &ObstacleSerializable::TransformIdx);
      return settle(map.StateableObstacles, world.StateableObstaclesById,
                    &StateableObstacleSerializable::TransformIdx);
    case Trace::ObstacleState:
      return settle(map.StateableObstacles, world.StateableObstaclesById,
                    &StateableObstacleSerializable::StateIdx);
    case Trace::AreaShown:
      settle(map.Obstacles, world.ObstaclesById, &ObstacleSerializable::IsInteractionAreaShown);
      settle(map.StateableObstacles, world.StateableObstaclesById,
             &StateableObstacleSerializable::IsInteractionAreaShown);
      // A machine that is turned off has no area any more.
      if (machine && !machine->IsTurnedOn) return;
      return settle(map.LockableObjects, world.LockableObjectsById,
                    &LockableObjectSerializable::IsInteractionAreaShown);
    case Trace::TurnedOn:
      // A machine that the hero has opened stays.
      if (machine && machine->IsUnlocked) return;
      return settle(map.LockableObjects, world.LockableObjectsById, &LockableObjectSerializable::IsTurnedOn);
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
    if (result.Object.MapId == map.Id) changes[{result.Trace, result.Object}].Values.push_back(result.Value);
  }
  for (const SceneResult& result : past.UndatedResults) {
    const auto change = changes.find({result.Trace, result.Object});
    if (change != changes.end()) change->second.Undated.insert(result.Value);
  }
  for (const auto& [what, history] : changes)
    Settle(storage, save.GameWorld, map, what.first, what.second, history);
}

}  // namespace Varnholt::Server
