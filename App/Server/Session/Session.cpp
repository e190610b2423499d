#include "App/Server/Session/Session.h"

#include "App/Common/Raids/RaidLevels.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Server/ContentChanges/ContentChanges.h"
#include "App/Server/Quests/QuestTime.h"
#include "App/Server/Saves/StorageManager.h"
#include "App/Server/World/ServerWorld.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

const GameConfig& Config() {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig();
}

const MapConfig* FindMap(const std::string& id) {
  for (const std::shared_ptr<MapConfig>& map : Config().MapConfigs) {
    if (map->Id == id) return map.get();
  }
  return nullptr;
}

bool IsInProgress(const RaidsSerializable& raid, const MapConfig& map) {
  if (raid.Status != RaidState::InProgress || !raid.LevelLocator) return false;
  const RaidLevelConfig* const level = FindRaidLevel(Config().FeaturesConfig.RaidsConfig, *raid.LevelLocator);
  return level && level->Map.Key == map.Id;
}

// A save may name a map or a raid that the game no longer has, or a raid that is over. Then the player is
// back where he left for his last raid.
const MapConfig& MapToPlay(const std::string& mapId) {
  const MapConfig* map = FindMap(mapId);
  if (!map || map->MapProperties.MapType == MapType::Raid) {
    const auto raids = ManagerFactory::Get<StorageManager>().Find<RaidsSerializable>();
    if (!raids || !map || !IsInProgress(*raids, *map)) map = raids ? FindMap(raids->MainMapId) : nullptr;
  }
  if (map) return *map;
  const std::string& start = Config().PlanetsConfig.Planets.at(0).MainLocation;
  EngineLoggerUtils::Warning("SessionManager", "Map {} cannot be played, {} takes its place", mapId, start);
  return Config().GetMapConfig(start);
}

}  // namespace

void SessionManager::MoveToMap(const std::string& mapId, std::optional<FullIdTag> spawnPoint) {
  auto& storage = ManagerFactory::Get<StorageManager>();
  const PlayerSerializable player = storage.LoadPlayerData();
  if (!spawnPoint || !FindMap(spawnPoint->MapId)) {
    // Instead of going to a map that does not exist, the hero stays on his own.
    spawnPoint = MapToPlay(FindMap(mapId) ? mapId : player.CurrentMapId).MapProperties.SpawnPoint;
  }
  const MapConfig& map = Config().GetMapConfig(spawnPoint->MapId);
  if (player.CurrentMapId != map.Id)
    storage.ChangePlayerData([&](PlayerSerializable& changed) { changed.CurrentMapId = map.Id; });

  _session.Reset();
  _session.SaveNumber = storage.SaveNumber();
  _session.GameSerializable = storage.LoadSave(map.Id);
  _session.GameSerializable->GameWorld.HeroSpawnPointOnStart = *spawnPoint;
  SettleContentChanges(storage, *_session.GameSerializable, Config());

  // The log of times covers one stay on one map.
  if (std::optional<QuestSerializable>& quest = _session.GameSerializable->ActiveQuest;
      quest && quest->State == QuestState::InProgress) {
    quest->Duration += CalculateQuestTime(storage.GetAllSortedGameTimes(), quest->StartTime);
    storage.Save(*quest);
  }
  storage.RemoveAllGameTimes();
  storage.SaveGameTime(GameTimeType::Start, Engine::Application::Current().GetClock().UtcNow());

  _session.World = CreateServerWorld(_session.GameSerializable);
}

}  // namespace Varnholt::Server
