#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <set>
#include <type_traits>

#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/ManagerFactory.h"
#include "App/Server/Saves/DatabaseHandler.h"
#include "App/Server/Saves/SaveBackups.h"
#include "Engine/Core/Signal.h"

namespace Engine {
class Application;
struct ApplicationInfo;
class World;
}  // namespace Engine

namespace Varnholt::Common {
struct GameConfig;
struct GameSerializable;
struct GameTimeSerializable;
struct InterstitialSerializable;
struct PlayerSerializable;
struct WorldSerializable;
enum class GameTimeType;
}  // namespace Varnholt::Common

namespace Varnholt::Server {

// The server's door to what outlives the game.
//
// Systems mark the entities that they changed; the save pass at the end of an update writes their records,
// all together. What has no entity in this world is loaded, changed and saved at once:
//
//   auto purchases = storage.Load<PurchasesSerializable>();
//   purchases.Purchases.push_back(bought);
//   storage.Save(purchases);
class StorageManager final : public Common::IManager, public Common::IStorageManager {
 public:
  using Interfaces = Common::Types<Common::IStorageManager>;

  // In the game's data folder.
  static constexpr const char* FileName = "GameData.db";
  static constexpr const char* BackupName = "GameData_Backup.db";

  // The configuration must outlive the manager, which closes the save with the application.
  void Init(Engine::Application& application, const Common::GameConfig& config);

  // Does nothing when the save is open already. Throws Engine::StoreError when it cannot be used now.
  void InitStorage() { _database->Open(); }
  // Returns whether the save was open.
  bool DeactivateStorage() { return _database->Close(); }
  bool IsStorageActive() const { return _database->IsOpen(); }
  // For how long progress has been waiting for a disk that refuses it.
  double SecondsWithoutSaving() const { return _database ? _database->SecondsWaited() : 0; }

  // The save becomes another one, or a new one of this account begins. Whatever was marked belongs to the old
  // one and is dropped. When it does not work, an error is thrown and the old one stays.
  void ReplaceSave(const std::filesystem::path& source);
  void ResetSave(const std::string& account = {});
  // The save before the last ReplaceSave comes back, if the new one cannot be played. False when that was
  // played already.
  bool TakeBackSave();
  // Counts how often another save has taken the place of this one. What was loaded under another number is no
  // part of this save.
  int SaveNumber() const { return _saveNumber; }
  bool HasBackup() const;
  void RestoreBackup();
  // Copies the save to the file that waits for its account while another one plays on this device.
  void KeepSave(const std::string& account);
  // The file in which the save of an account waits, if there is one. It is whole; damage is noted in it.
  std::optional<std::filesystem::path> FindKeptSave(const std::string& account) const;

  SaveBackups& Backups() { return *_backups; }
  // The player is back from the background.
  Engine::Signal<> Returned{"Player returned"};
  // For code that works on documents as they are, not on records.
  DatabaseHandler& Database() { return *_database; }

  void SaveData(Engine::Entity entity, bool isUrgent = false) override;
  void DeleteEntity(Engine::Entity entity) override;
  bool SecureSave() override;
  // Writes the records of all marked entities.
  void SaveAll(Engine::World& world);

  template <class T>
  void Save(T& record) {
    static_assert(!std::is_same_v<T, Common::PlayerSerializable>, "ChangePlayerData keeps what others wrote");
    _database->Save(record);
  }
  // All changes that `work` makes are saved, or none.
  void Transact(const std::function<void()>& work) { _database->Transact(work); }

  // All that the worlds of one map are built from.
  std::shared_ptr<Common::GameSerializable> LoadSave(const std::string& mapId);
  Common::WorldSerializable LoadWorld(const std::string& mapId);

  // The only record of its kind. If the save has none yet, a new one is saved.
  template <class T>
  T Load() {
    if (std::optional<T> saved = Find<T>()) return std::move(*saved);
    T created;
    _database->Save(created);
    return created;
  }
  // The first record that matches, or none: Find<ObstacleSerializable>({{"MapId", mapId}, {"Id", id}}).
  template <class T>
  std::optional<T> Find(const Engine::DocumentMatches& matches = {}) {
    return _database->First<T>(matches);
  }
  template <class T>
  std::vector<T> LoadAll(const Engine::DocumentMatches& matches = {}) {
    return _database->All<T>(matches);
  }
  // A new save begins with the settings of the design data.
  Common::InterstitialSerializable LoadInterstitialConfig();
  Common::PurchasesSerializable LoadPurchases() override;
  std::vector<Common::ConverterSerializable> LoadAllConverters() override;
  std::vector<Common::ContractProviderSerializable> LoadAllContractProviders() override;
  std::vector<Common::WorkbenchSerializable> LoadAllWorkbenches() override;
  std::vector<Common::MonsterSerializable> LoadAllMonsters() override;
  std::vector<Common::NonRecoverableDepositSerializable> LoadNonRecoverableDeposits(
      const std::string& mapId) override;

  // Several parts of the game write into the player's record, each its own fields.
  Common::PlayerSerializable LoadPlayerData();
  Common::PlayerSerializable ChangePlayerData(const std::function<void(Common::PlayerSerializable&)>& change);
  void SaveLastAvailableEntityId(int next) override;
  // False in the first run of a new save.
  bool IsPlayerDataRestoredFromSave();

  template <class T>
  void Delete(const Engine::ObjectId& id) {
    _database->Delete(T::Description(), id);
  }
  template <class T>
  void DeleteAll() {
    _database->Delete(T::Description());
  }
  void DeleteBonus(const Engine::ObjectId& bonus) override;
  void DeleteMap(const std::string& mapId) override;
  void DeleteAllMapsSaves();

  // When the game was played, since the map was entered.
  void SaveGameTime(Common::GameTimeType type, Engine::DateTime utc);
  std::vector<Common::GameTimeSerializable> GetAllSortedGameTimes();
  void RemoveAllGameTimes();

 private:
  Common::PlayerSerializable NewPlayer(const std::string& account = {}) const;
  void AddMissing(Engine::DocumentStore& save, const std::string& account = {}) const;
  void NoteDamage(const std::string& account, const std::filesystem::path& file,
                  Engine::DocumentFileState state, const std::set<std::string>& doubtful) const;
  std::filesystem::path FileFor(const std::string& account) const;
  void Forget();
  void SaveRecord(Engine::World& world, Engine::Entity entity);
  void OnPause(bool isPaused);

  const Engine::ApplicationInfo* _program = nullptr;
  const Engine::Clock* _clock = nullptr;
  const Common::GameConfig* _config = nullptr;
  std::unique_ptr<DatabaseHandler> _database;
  std::filesystem::path _folder;
  std::filesystem::path _backup;
  std::string _device, _build;
  std::unique_ptr<SaveBackups> _backups;
  std::set<Engine::Entity> _marked, _leaving;
  int _saveNumber = 0;
  std::optional<bool> _isRestored;
  bool _isAway = false;
  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt::Server
