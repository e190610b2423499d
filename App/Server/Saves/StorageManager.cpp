#include "App/Server/Saves/StorageManager.h"

#include <fmt/ranges.h>

#include <functional>

#include "App/Common/Components/Identity.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Statistics/IPlayTimes.h"
#include "App/Server/Saves/DamagedSave.h"
#include "App/Server/Saves/RecordHandlers.h"
#include "App/Server/Saves/SaveCollections.h"
#include "Engine/App/Application.h"
#include "Engine/Ecs/World.h"
#include "Engine/Storage/DocumentFiles.h"
#include "Engine/Storage/Files.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {

using Common::EngineLoggerUtils;
using Common::GameTimeSerializable;
using Common::GameTimeType;
using Common::PlayerSerializable;

void StorageManager::Init(Engine::Application& application, const Common::GameConfig& config) {
  _program = &application.Info();
  _clock = &application.GetClock();
  _config = &config;
  _device = application.Info().DeviceId;
  _build = std::to_string(application.Info().BuildNumber());
  _folder = application.DataFolder();
  _backup = _folder / BackupName;
  _database = std::make_unique<DatabaseHandler>(*_clock, _folder / FileName, _backup,
                                                std::bind_front(&StorageManager::NoteDamage, this, ""));
  _backups = std::make_unique<SaveBackups>(*_database, *_clock, _backup);

  _subscriptions.Clear();
  const auto follow = [this, &application](bool) {
    const bool isAway = application.IsPaused() || !application.IsFocused();
    if (std::exchange(_isAway, isAway) != isAway) OnPause(isAway);
  };
  _subscriptions += application.PauseChanged.Subscribe(follow);
  _subscriptions += application.FocusChanged.Subscribe(follow);
  _subscriptions += application.Closed.Subscribe([this] { _database->Close(); });
}

void StorageManager::ReplaceSave(const std::filesystem::path& source) {
  _database->ReplaceFile(source);
  _isRestored.reset();
  Forget();
}

void StorageManager::ResetSave(const std::string& account) {
  const std::filesystem::path file = _folder / "GameData_New.db";
  Engine::DeleteDocumentFile(file);
  Engine::DocumentStore save(*_clock);
  save.Open(file);
  AddMissing(save, account);
  save.Close();
  ReplaceSave(file);
  Engine::DeleteDocumentFile(file);
  _isRestored = false;
}

// Every save needs a player and a hero.
void StorageManager::AddMissing(Engine::DocumentStore& save, const std::string& account) const {
  const std::string& players = CollectionOf(PlayerSerializable::Description());
  const std::string& heroes = CollectionOf(Common::HeroSerializable::Description());
  PlayerSerializable player = NewPlayer(account);
  Common::HeroSerializable hero;
  if (!save.FirstDocument(players)) save.Save(players, player);
  if (!save.FirstDocument(heroes)) save.Save(heroes, hero);
}

void StorageManager::NoteDamage(const std::string& account, const std::filesystem::path& file,
                                Engine::DocumentFileState state,
                                const std::set<std::string>& doubtful) const {
  Engine::DocumentStore save(*_clock);
  save.Open(file);
  std::set<std::string> uncertain = doubtful;
  // A player's record that is made anew knows as little of the others as a damaged one.
  const std::string& players = CollectionOf(PlayerSerializable::Description());
  if (state == Engine::DocumentFileState::Incomplete && !save.FirstDocument(players))
    uncertain.insert(players);
  AddMissing(save, account);
  MendDamagedSave(save, state, uncertain, NewPlayer(account), *_clock);
  save.Close();
}

void StorageManager::RestoreBackup() {
  _database->RestoreBackup();
  Forget();
}

bool StorageManager::TakeBackSave() {
  if (!_database->TakeBackFile()) return false;
  Forget();
  return true;
}

void StorageManager::KeepSave(const std::string& account) {
  ChangePlayerData([&](PlayerSerializable& player) { player.Account = account; });
  Engine::ReplaceFile(FileFor(account), _database->Snapshot());
}

std::optional<std::filesystem::path> StorageManager::FindKeptSave(const std::string& account) const {
  const std::filesystem::path file = FileFor(account), noBackup;
  const auto noteDamage = std::bind_front(&StorageManager::NoteDamage, this, account);
  if (Engine::PrepareDocumentFile(file, noBackup, noteDamage) == Engine::DocumentFileState::New)
    return std::nullopt;
  return file;
}

std::filesystem::path StorageManager::FileFor(const std::string& account) const {
  return _folder / fmt::format("GameData_{:02x}.db", fmt::join(account, ""));
}

bool StorageManager::HasBackup() const {
  return Engine::IsDocumentFileSound(_backup);
}

void StorageManager::SaveData(Engine::Entity entity, bool isUrgent) {
  _marked.insert(entity);
  if (isUrgent) _backups->Request();
}

void StorageManager::DeleteEntity(Engine::Entity entity) {
  _leaving.insert(entity);
}

bool StorageManager::SecureSave() {
  return _database->Secure() && (!_program->HasKeptFiles || _program->HasKeptFiles());
}

void StorageManager::Forget() {
  ++_saveNumber;
  _marked.clear();
  _leaving.clear();
}

void StorageManager::SaveAll(Engine::World& world) {
  const std::set<Engine::Entity> marked = std::exchange(_marked, {});
  const std::set<Engine::Entity> leaving = std::exchange(_leaving, {});
  _database->Transact([&] {
    for (const Engine::Entity entity : marked) {
      // An entity that is gone, perhaps with its world, has nothing left to save.
      if (!world.IsAlive(entity)) continue;
      Engine::Guard("StorageManager", [&] { SaveRecord(world, entity); });
    }
    for (const Engine::Entity entity : leaving) {
      const RecordHandler* const handler = FindRecordHandler(world, entity);
      if (handler && handler->Delete) handler->Delete(world, entity, *_database);
    }
    if (!marked.empty()) SaveGameTime(GameTimeType::SaveTime, _clock->UtcNow());
  });
  _backups->Update();
}

void StorageManager::SaveRecord(Engine::World& world, Engine::Entity entity) {
  const RecordHandler* const handler = FindRecordHandler(world, entity);
  if (!handler) {
    EngineLoggerUtils::Error("StorageManager/SaveEntity", "Entity {}", world.NameOf(entity));
  } else if (handler->Save) {
    handler->Save(world, entity, *_database);
  }
}

PlayerSerializable StorageManager::ChangePlayerData(const std::function<void(PlayerSerializable&)>& change) {
  PlayerSerializable player = LoadPlayerData();
  change(player);
  _database->Save(player);
  return player;
}

void StorageManager::SaveLastAvailableEntityId(int next) {
  ChangePlayerData([next](PlayerSerializable& player) { player.LastAvailableEntityId = next; });
}

void StorageManager::OnPause(bool isPaused) {
  if (!IsStorageActive()) return;
  SaveGameTime(isPaused ? GameTimeType::Stop : GameTimeType::Start, _clock->UtcNow());
  // The player may go on with this copy on another device.
  if (isPaused) {
    _backups->MakeUpToDate();
  } else {
    Returned.Publish();
  }
}

void StorageManager::SaveGameTime(GameTimeType type, Engine::DateTime utc) {
  GameTimeSerializable record;
  // Only the latest time of saving counts.
  if (type == GameTimeType::SaveTime) {
    record = Find<GameTimeSerializable>({{"TimeType", static_cast<int>(type)}}).value_or(record);
    const Common::IPlayTimes* const times = Common::ManagerFactory::Get<Common::PlayTimesAccess>().Times;
    record.InGameTime = times ? times->InGameTime() : 0;
    record.Device = _device;
  }
  record.TimeType = type;
  record.Time = utc;
  Save(record);
}

std::vector<GameTimeSerializable> StorageManager::GetAllSortedGameTimes() {
  std::vector<GameTimeSerializable> times = LoadAll<GameTimeSerializable>();
  std::stable_sort(times.begin(), times.end(), [](const auto& a, const auto& b) { return a.Time < b.Time; });
  return times;
}

void StorageManager::RemoveAllGameTimes() {
  Common::IPlayTimes* const times = Common::ManagerFactory::Get<Common::PlayTimesAccess>().Times;
  for (const GameTimeSerializable& record : LoadAll<GameTimeSerializable>({{"Device", _device}})) {
    if (times) times->Remember(record.InGameTime);
  }
  DeleteAll<GameTimeSerializable>();
}

}  // namespace Varnholt::Server
