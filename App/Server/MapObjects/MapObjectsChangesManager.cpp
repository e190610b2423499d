#include "App/Server/MapObjects/MapObjectsChangesManager.h"

#include "App/Common/Components/Map.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Server/MapObjects/PlacedObjects.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

constexpr auto LogTag = "MapObjectsChangesManager";

// False, with a line in the log, when the obstacle has no such place.
bool HasPlace(const ObstaclePlacementConfig& obstacle, int positionIdx) {
  const auto* const places = dynamic_cast<const TransformsAdditionalConfig*>(obstacle.AdditionalConfig.get());
  if (!places) {
    EngineLoggerUtils::Error(LogTag, "Target obstacle config do not contain TransformsAdditionalConfig.");
    return false;
  }
  const int count = static_cast<int>(places->Transforms.size());
  if (positionIdx >= -1 && positionIdx < count) return true;
  EngineLoggerUtils::Error(LogTag,
                           "Target obstacle config with {} positions do not contain position for index {}.",
                           count, positionIdx);
  return false;
}

template <class Config>
void SavePosition(StorageManager& storage, const std::vector<Config>& obstacles, const FullIdTag& tag,
                  int positionIdx) {
  const Config* const obstacle = FindFirst(obstacles, &Config::FullIdTag, tag);
  if (!obstacle)
    return EngineLoggerUtils::Error(LogTag, "Can not find obstacle config for id {}.", tag.ToString());
  if (!HasPlace(*obstacle, positionIdx)) return;
  auto record = FindRecord(storage, *obstacle);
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
  const MapConfig& map = MapOf(obstacle);
  auto& storage = ServicesOf(*_world).Need<StorageManager>();
  obstacle.ObjectType == ObjectType::StateableObstacle
      ? SavePosition(storage, map.StateableObstacles, obstacle, positionIdx)
      : SavePosition(storage, map.Obstacles, obstacle, positionIdx);
}

void MapObjectsChangesManager::EnableMonster(const FullIdTag& monster) const {
  if (!IsElsewhere(monster)) return;
  // Throws for a map that the game does not have.
  const MonsterConfig* const config = FindFirst(MapOf(monster).Monsters, &MonsterConfig::FullIdTag, monster);
  if (!config)
    return EngineLoggerUtils::Error(LogTag, "Can not find monster config for id {}.", monster.ToString());
  auto& storage = ServicesOf(*_world).Need<StorageManager>();
  MonsterSerializable record = FindRecord(storage, *config);
  // A monster that was beaten stays so.
  if (record.State == MonsterState::WasDead) return;
  record.State = MonsterState::Spawned;
  storage.Save(record);
}

}  // namespace Varnholt::Server
