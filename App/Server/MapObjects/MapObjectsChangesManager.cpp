#include "App/Server/MapObjects/MapObjectsChangesManager.h"

#include "App/Common/Components/Map.h"
#include "App/Common/Saves/MapObjectSaves.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

constexpr auto LogTag = "MapObjectsChangesManager";

// The object's record, or a new one for an object that was never saved.
template <class Record, class Id>
Record FindOrCreate(StorageManager& storage, const std::string& mapId, const Id& id) {
  if (std::optional<Record> saved = storage.Find<Record>({{"MapId", mapId}, {"Id", id}})) return *saved;
  Record created;
  created.MapId = mapId;
  created.Id = id;
  return created;
}

// Null, with a line in the log, when the obstacle does not exist or has no such place.
const ObstaclePlacementConfig* FindMovable(const MapConfig& map, const FullIdTag& tag, int positionIdx) {
  const ObstaclePlacementConfig* const obstacle =
      tag.ObjectType == ObjectType::StateableObstacle
          ? static_cast<const ObstaclePlacementConfig*>(
                FindFirst(map.StateableObstacles, &StateableObstacleConfig::FullIdTag, tag))
          : FindFirst(map.Obstacles, &ObstacleConfig::FullIdTag, tag);
  if (!obstacle) {
    EngineLoggerUtils::Error(LogTag, "Can not find obstacle config for id {}.", tag.ToString());
    return nullptr;
  }
  const auto* const places =
      dynamic_cast<const TransformsAdditionalConfig*>(obstacle->AdditionalConfig.get());
  if (!places) {
    EngineLoggerUtils::Error(LogTag, "Target obstacle config do not contain TransformsAdditionalConfig.");
    return nullptr;
  }
  const int count = static_cast<int>(places->Transforms.size());
  if (positionIdx >= -1 && positionIdx < count) return obstacle;
  EngineLoggerUtils::Error(LogTag,
                           "Target obstacle config with {} positions do not contain position for index {}.",
                           count, positionIdx);
  return nullptr;
}

template <class Record>
void SavePosition(StorageManager& storage, const FullIdTag& obstacle, int positionIdx,
                  bool isAreaShownAtFirst) {
  auto record = FindOrCreate<Record>(storage, obstacle.MapId, obstacle.Id);
  if (!record.ObjectId.IsSet()) record.IsInteractionAreaShown = isAreaShownAtFirst;
  record.TransformIdx = static_cast<int16_t>(positionIdx);
  storage.Save(record);
}

}  // namespace

bool MapObjectsChangesManager::IsElsewhere(const FullIdTag& object) const {
  if (object.MapId != _world->Single<C_CurrentMapConfig>().MapConfig->Id) return true;
  EngineLoggerUtils::Error(LogTag, "Object changes [{}] for current map must be handled in other place",
                           object.ToString());
  return false;
}

const MapConfig& MapObjectsChangesManager::MapOf(const FullIdTag& object) const {
  return ServicesOf(*_world).Need<ConfigManager>().GetGameConfig().GetMapConfig(object.MapId);
}

void MapObjectsChangesManager::ChangePosition(const FullIdTag& obstacle, int positionIdx) const {
  if (!IsElsewhere(obstacle)) return;
  const ObstaclePlacementConfig* const config = FindMovable(MapOf(obstacle), obstacle, positionIdx);
  if (!config) return;
  auto& storage = ServicesOf(*_world).Need<StorageManager>();
  obstacle.ObjectType == ObjectType::StateableObstacle
      ? SavePosition<StateableObstacleSerializable>(storage, obstacle, positionIdx,
                                                    config->IsInteractionAreaVisible)
      : SavePosition<ObstacleSerializable>(storage, obstacle, positionIdx,
                                           config->IsInteractionAreaVisible || config->IsInteractionEnable);
}

void MapObjectsChangesManager::EnableMonster(const FullIdTag& monster) const {
  if (!IsElsewhere(monster)) return;
  // Throws for a map that the game does not have.
  const MapConfig& map = MapOf(monster);
  const int id = std::stoi(monster.Id);
  auto& storage = ServicesOf(*_world).Need<StorageManager>();
  auto record = FindOrCreate<MonsterSerializable>(storage, map.Id, id);
  if (!record.ObjectId.IsSet()) {
    const MonsterConfig* const config = FindFirst(map.Monsters, &MonsterConfig::Id, id);
    record.PeacefulState = config && config->PeacefulState;
  }
  record.State = MonsterState::Spawned;
  storage.Save(record);
}

}  // namespace Varnholt::Server
