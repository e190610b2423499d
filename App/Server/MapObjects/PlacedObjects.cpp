#include "App/Server/MapObjects/PlacedObjects.h"

#include "Configs/Maps/MapConfig.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

template <class Record, class Id>
Record NewRecord(const std::string& mapId, const Id& id) {
  Record record;
  record.MapId = mapId;
  record.Id = id;
  return record;
}

}  // namespace

MonsterSerializable AsPlaced(const MonsterConfig& monster) {
  auto record = NewRecord<MonsterSerializable>(monster.FullIdTag.MapId, monster.Id);
  record.State = monster.IsHidden ? MonsterState::Hidden : MonsterState::Spawned;
  record.PeacefulState = monster.PeacefulState;
  return record;
}

ObstacleSerializable AsPlaced(const ObstacleConfig& obstacle) {
  auto record = NewRecord<ObstacleSerializable>(obstacle.FullIdTag.MapId, obstacle.FullIdTag.Id);
  record.IsInteractionAreaShown =
      obstacle.IsInteractionAreaVisible || obstacle.IsInteractionEnable.value_or(false);
  return record;
}

StateableObstacleSerializable AsPlaced(const StateableObstacleConfig& obstacle) {
  auto record = NewRecord<StateableObstacleSerializable>(obstacle.FullIdTag.MapId, obstacle.FullIdTag.Id);
  record.IsInteractionAreaShown = obstacle.IsInteractionAreaVisible;
  return record;
}

LockableObjectSerializable AsPlaced(const LockableObjectConfig& object) {
  auto record = NewRecord<LockableObjectSerializable>(object.FullIdTag.MapId, object.FullIdTag.Id);
  record.IsUnlocked = !object.IsLocked();
  record.IsTurnedOn = true;
  record.IsInteractionAreaShown = object.IsInteractionAreaShown;
  return record;
}

}  // namespace Varnholt::Server
