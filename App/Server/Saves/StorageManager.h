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

namespace Engine {
class Application;
class World;
}  // namespace Engine

namespace Varnholt::Common {
struct AdsSerializable;
struct BonusSerializable;
struct DailyRewardSerializable;
struct DayRewardSerializable;
struct DoubleGatherSerializable;
struct GameConfig;
struct GameSerializable;
struct GameTimeSerializable;
struct GearChestShopSerializable;
struct GearGeneralSerializable;
struct HardCurrencyShopSerializable;
struct HeroSerializable;
struct InterstitialSerializable;
struct MonsterSerializable;
struct NonRecoverableDepositSerializable;
struct ObstacleSerializable;
struct OfferSerializable;
struct PlayerSerializable;
struct PurchasesSerializable;
struct QuestSerializable;
struct RaidsSerializable;
struct ShopDailyDealsSerializable;
struct SkinsSerializable;
struct StartedScenariosSerializable;
struct StateableObstacleSerializable;
struct StyleTokensShopSerializable;
struct SubscriptionSerializable;
struct TimeRiftSerializable;
struct TimerRewardSerializable;
struct TutorialSerializable;
struct WorldSerializable;
enum class GameTimeType;
}  // namespace Varnholt::Common

namespace Varnholt::Server {

// The server's door to what outlives the game.
//
// Systems mark the entities that they changed; the save pass at the end of an update writes their records,
// all together. What has no entity in this world is loaded, changed and saved at once.
class StorageManager final : public Common::IManager, public Common::IStorageManager {
 public:
  using Interfaces = Common::Types<Common::IStorageManager>;

  StorageManager();
  ~StorageManager() override;
  // The configuration must outlive the manager, which closes with the application.
  void Init(Engine::Application& application, const Common::GameConfig& config);

  // ---- the file ----

  // Does nothing when it is open. Throws Engine::StoreError when the save cannot be used now.
  void InitStorage() { _database->Open(); }
  // Returns whether it was open.
  bool DeactivateStorage() { return _database->Close(); }
  bool IsStorageActive() const { return _database->IsOpen(); }
  bool HasSave() const;
  // The save becomes another one, or a new one. Whatever was marked or waits belongs to the old one and is
  // dropped. An error is thrown and leaves all as it was.
  void ReplaceSave(const std::filesystem::path& source);
  void ResetSave();

  SaveBackups& Backups() { return *_backups; }

  // ---- the save pass ----

  void SaveEntity(Common::SaveEntityType kind, Engine::Entity entity) override;
  void SaveData(Engine::Entity entity, bool isUrgent) override;
  void SaveAll(Engine::World& world);

  // ---- at once ----

  template <class T>
  void SaveSerializableImmediately(T& record) {
    static_assert(!std::is_same_v<T, Common::PlayerSerializable>, "ChangePlayerData keeps what others wrote");
    _database->Save(record);
  }
  // Several parts of the game write this record, each its own fields.
  Common::PlayerSerializable ChangePlayerData(const std::function<void(Common::PlayerSerializable&)>& change);
  void SaveLastAvailableEntityId(int next) override;
  // All changes that `work` makes, or none.
  void Transact(const std::function<void()>& work) { _database->Transact(work); }

  int GetSaveContentVersion();
  void UpSaveContentVersion(int version);

  // ---- loading: what must be there is made when it is missing ----

  // All that one map needs.
  std::shared_ptr<Common::GameSerializable> LoadSave(const std::string& mapId);
  Common::WorldSerializable LoadWorld(const std::string& mapId);

  // Whether there was a save when this run began. None until the first load.
  std::optional<bool> IsPlayerDataRestoredFromSave() const { return _isRestored; }
  Common::PlayerSerializable LoadPlayerData();
  Common::HeroSerializable LoadHeroData();
  Common::DoubleGatherSerializable LoadDoubleGather();
  Common::TimerRewardSerializable LoadTimerReward();
  Common::DailyRewardSerializable LoadDailyReward();
  Common::HardCurrencyShopSerializable LoadHardCurrencyShopData();
  Common::StyleTokensShopSerializable LoadStyleTokensShopData();
  Common::ShopDailyDealsSerializable LoadShopDailyDeals();
  Common::SkinsSerializable LoadSkins();
  Common::PurchasesSerializable LoadPurchases();
  Common::TimeRiftSerializable LoadTimeRift();
  Common::InterstitialSerializable LoadInterstitialConfig();
  Common::GearGeneralSerializable LoadGearGeneralSerializable();
  Common::SubscriptionSerializable LoadSubscriptionSerializable();

  std::optional<Common::RaidsSerializable> LoadRaids();
  std::optional<Common::QuestSerializable> LoadActiveQuest();
  std::optional<Common::StartedScenariosSerializable> LoadStartedScenarioIds();
  std::vector<Common::BonusSerializable> LoadBonuses();
  std::vector<Common::QuestSerializable> LoadQuests();
  std::vector<Common::DayRewardSerializable> LoadDayRewards();
  std::vector<Common::GearChestShopSerializable> LoadGearChestShopSerializableData();
  std::vector<Common::OfferSerializable> LoadOffers();
  std::vector<Common::TutorialSerializable> LoadTutorialSerializables();
  // Of all maps.
  std::vector<Common::ConverterSerializable> LoadAllConverters() override;
  std::vector<Common::ContractProviderSerializable> LoadAllContractProviders() override;

  // Objects of maps that are not loaded.
  std::optional<Common::ObstacleSerializable> LoadObstacle(const std::string& mapId, const std::string& id);
  std::optional<Common::StateableObstacleSerializable> LoadStateableObstacle(const std::string& mapId,
                                                                             const std::string& id);
  std::optional<Common::MonsterSerializable> LoadMonster(const std::string& mapId, int id);
  std::optional<Common::NonRecoverableDepositSerializable> GetNonRecoverableDeposit(const std::string& mapId,
                                                                                    int id);

  // ---- deleting ----

  // Every record of a kind: Delete<OfferSerializable>().
  template <class T>
  void Delete() {
    _database->Delete(T::Description());
  }
  template <class T>
  void Delete(const Engine::ObjectId& id) {
    _database->Delete(T::Description(), id);
  }
  void DeleteBonus(const Engine::ObjectId& bonus) override;
  void DeleteMap(const std::string& mapId);
  void DeleteAllMapsSaves();

  // ---- when the game was played ----

  void SaveGameTime(Common::GameTimeType type, Engine::DateTime utc);
  std::vector<Common::GameTimeSerializable> GetAllSortedGameTimes();
  void RemoveAllGameTimes();

  // ---- documents as they are, for those who change their shape ----

  DatabaseHandler& Database() { return *_database; }

 private:
  struct Marking {
    // None: it follows from the entity's components.
    std::optional<Common::SaveEntityType> Kind;
    Engine::Entity Entity;
    auto operator<=>(const Marking&) const = default;
  };

  void Mark(const Marking& marking);
  void OnAwayChanged();

  const Engine::Application* _application = nullptr;
  const Common::GameConfig* _config = nullptr;
  std::unique_ptr<DatabaseHandler> _database;
  std::unique_ptr<SaveBackups> _backups;
  std::vector<Marking> _marked;
  std::set<Marking> _isMarked;
  std::optional<bool> _isRestored;
  bool _isAway = false;
  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt::Server
