/*
 * Loads the device's counters at the start, advances them during play and writes them back when a
 * map begins or the pause state changes. Time in the game is the loaded amount plus the clock of
 * this run, while raid time grows through WorldUpdate. Init has to run first, as Save does nothing
 * without a save manager.
 */
#include "App/Client/Statistics/LocalStatisticManager.h"

#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Common/Components/Map.h"
#include "Configs/Maps/MapConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

void LocalStatisticManager::Init(ClientSaveManager& saveManager) {
  Common::ManagerFactory::Get<Common::PlayTimesAccess>().Times = this;
  _saveManager = &saveManager;
  _sessionId = saveManager.LoadInt(ClientSaveType::SessionId, -1) + 1;
  _earlierInGameTime = saveManager.LoadFloat(ClientSaveType::InGameTime);
  _raidMapId = saveManager.LoadString(ClientSaveType::RaidMapId);
  _raidMapTime = saveManager.LoadFloat(ClientSaveType::RaidMapTime);
  saveManager.Save(ClientSaveType::SessionId, _sessionId);
  // The device may end a paused game without a word.
  _pauses = Engine::Application::Current().PauseChanged.Subscribe([this](bool) { Save(); });
}

int LocalStatisticManager::InGameTime() const {
  return static_cast<int>(_earlierInGameTime + Engine::Application::Current().GetClock().GameTime());
}

void LocalStatisticManager::Remember(int inGameTime) {
  // Only raises the time: at 100 seconds, a remembered 130 adds 30 and a remembered 80 adds
  // nothing.
  _earlierInGameTime += std::max(0, inGameTime - InGameTime());
}

void LocalStatisticManager::SetWorld(Engine::World& world) {
  const Common::MapConfig& map = *world.Single<Common::C_CurrentMapConfig>().MapConfig;
  const std::string raidMapId = map.MapProperties.MapType == Common::MapType::Raid ? map.Id : "";
  // Compared before _raidMapId is overwritten. The same raid after a restart goes on with its
  // loaded time, a different one starts at 0.
  if (!raidMapId.empty() && raidMapId != _raidMapId) _raidMapTime = 0;
  _raidMapId = raidMapId;
  Save();
}

void LocalStatisticManager::WorldUpdate(double seconds) {
  if (!_raidMapId.empty()) _raidMapTime += seconds;
}

void LocalStatisticManager::Save() const {
  if (!_saveManager) return;
  // Saves the sum but leaves _earlierInGameTime alone, so repeated saves don't count this run
  // twice: 100 loaded and 20 on the clock give 120 each time.
  _saveManager->Save(ClientSaveType::InGameTime, static_cast<float>(InGameTime()));
  _saveManager->Save(ClientSaveType::RaidMapId, _raidMapId);
  _saveManager->Save(ClientSaveType::RaidMapTime, static_cast<float>(_raidMapTime));
}

}  // namespace Varnholt::Client
