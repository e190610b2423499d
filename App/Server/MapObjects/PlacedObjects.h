#pragma once

#include "App/Common/Saves/MapObjectSaves.h"
#include "App/Server/Saves/StorageManager.h"

namespace Varnholt::Common {
struct LockableObjectConfig;
struct MonsterConfig;
struct ObstacleConfig;
struct StateableObstacleConfig;
}  // namespace Varnholt::Common

namespace Varnholt::Server {

// The record of an object that is still as its map places it.
Common::MonsterSerializable AsPlaced(const Common::MonsterConfig& monster);
Common::ObstacleSerializable AsPlaced(const Common::ObstacleConfig& obstacle);
Common::StateableObstacleSerializable AsPlaced(const Common::StateableObstacleConfig& obstacle);
Common::LockableObjectSerializable AsPlaced(const Common::LockableObjectConfig& object);

// The record that the save has of the object, or else that of an object as its map places it.
template <class Config>
auto FindRecord(StorageManager& storage, const Config& object) {
  const auto placed = AsPlaced(object);
  return storage.Find<std::remove_const_t<decltype(placed)>>({{"MapId", placed.MapId}, {"Id", placed.Id}})
      .value_or(placed);
}

}  // namespace Varnholt::Server
