#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

// All records of one kind on a map, by their id. Of two with the same id the older one counts.
template <class T, class Owner, class Id>
void LoadById(StorageManager& storage, const std::string& mapId, Id Owner::*id, std::map<Id, T>& byId) {
  for (const T& record : storage.LoadAll<T>({{"MapId", mapId}})) {
    if (byId.emplace(record.*id, record).second) continue;
    EngineLoggerUtils::Error("StorageManager.LoadWorld", "[{}] {} with id {} duplicated, remove duplicate",
                             mapId, T::Description().Name(), record.*id);
    storage.Delete<T>(record.ObjectId);
  }
}

template <class... T>
void DeleteKinds(StorageManager& storage, const Engine::DocumentMatches& matches) {
  storage.Transact([&] { (storage.Database().Delete(T::Description(), matches), ...); });
}

Engine::DateTime TimeOf(const Engine::ObjectId& id) {
  uint32_t seconds = 0;
  for (size_t i = 0; i < sizeof(seconds); ++i) seconds = seconds << 8 | id.Bytes[i];
  return Engine::DateTime::FromUnixSeconds(seconds);
}

// When a bonus ends at the latest.
Engine::DateTime LatestEnd(const BonusSerializable& bonus, Engine::DateTime now) {
  if (bonus.SecondsLeft > 0) return now.AddSeconds(bonus.SecondsLeft);
  // The record's id tells roughly when the bonus was given.
  const Engine::DateTime given = TimeOf(bonus.ObjectId);
  const Engine::TimeSpan length = bonus.TargetTime - given;
  return bonus.TargetTime <= given || given <= now + length ? Engine::DateTime::Max : now + length;
}

// Nothing is due later than one period from now, whatever the clock said when the wait began. What changes is
// saved, or the wait would begin anew with each start of the game.
void LimitWaits(StorageManager& storage, GameSerializable& save, const GameConfig& config,
                Engine::DateTime now) {
  const auto limit = [](Engine::DateTime& due, Engine::DateTime latest) {
    return std::exchange(due, std::min(due, latest)) > latest;
  };
  if (limit(save.TimerReward.RewardTime, now + config.PeriodicEventsConfig.TimerRewardConfig.Time()))
    storage.Save(save.TimerReward);
  const float adsTimer = config.ShopConfig.ShopDailyDealsConfig.AdsTimerInHours;
  ShopDailyDealsSerializable& deals = save.ShopDailyDealsSerializable;
  if (limit(deals.AdsViewTime, now + Engine::TimeSpan::FromHours(adsTimer))) storage.Save(deals);
  for (BonusSerializable& bonus : save.Bonuses) {
    if (limit(bonus.TargetTime, LatestEnd(bonus, now))) storage.Save(bonus);
  }
}

// Damage may have cost the hero what he cannot do without: the number under which he gains and pays, or a
// tool.
void MendHero(HeroSerializable& hero) {
  hero.EntityId = EntityRegistry::HeroEntityId;
  auto& owned = hero.Inventory.TieredItems;
  for (const auto& tool : DefaultHeroInventory().TieredItems) {
    if (std::ranges::none_of(owned, [&](const auto& item) { return item.k == tool.k; }))
      owned.push_back(tool);
  }
}

}  // namespace

PlayerSerializable StorageManager::LoadPlayerData() {
  std::optional<PlayerSerializable> player = Find<PlayerSerializable>();
  if (!_isRestored) _isRestored = player && player->UntoldDamage != SaveDamage::Lost;
  if (player) return *player;
  PlayerSerializable created = NewPlayer();
  Transact([&] {
    _database->Save(created);
    // The hero is saved along with the player, or a copy from the first moments would have no hero.
    Load<HeroSerializable>();
  });
  return created;
}

PlayerSerializable StorageManager::NewPlayer(const std::string& account) const {
  return {.FirstBuildNumber = _build,
          .CurrentMapId = _config->PlanetsConfig.Planets.at(0).MainLocation,
          .IdleSince = Common::StretchesSerializable(),
          .Account = account,
          .ContentVersion = _config->ContentVersion};
}

bool StorageManager::IsPlayerDataRestoredFromSave() {
  if (!_isRestored) LoadPlayerData();
  return *_isRestored;
}

InterstitialSerializable StorageManager::LoadInterstitialConfig() {
  if (std::optional<InterstitialSerializable> saved = Find<InterstitialSerializable>()) return *saved;
  InterstitialSerializable created{.CurrentDate = _clock->ToUtc(_clock->Now().Date())};
  Save(created);
  return created;
}

std::shared_ptr<GameSerializable> StorageManager::LoadSave(const std::string& mapId) {
  const auto save = std::make_shared<GameSerializable>();
  // Records that a new save lacks are all added together.
  Transact([&] {
    save->Player = LoadPlayerData();
    save->GameWorld = LoadWorld(mapId);
    save->Bonuses = LoadAll<BonusSerializable>();
    save->DoubleGather = Load<DoubleGatherSerializable>();
    save->ActiveQuest = Find<QuestSerializable>({{"IsActiveQuest", true}});
    save->AllQuests = LoadAll<QuestSerializable>();
    save->TimerReward = Load<TimerRewardSerializable>();
    save->DailyRewardSerializable = Load<Common::DailyRewardSerializable>();
    save->DayRewardsSerializable = LoadAll<DayRewardSerializable>();
    save->HardCurrencyShopSerializable = Load<Common::HardCurrencyShopSerializable>();
    save->GearChestsSerializable = LoadAll<GearChestShopSerializable>();
    save->ShopDailyDealsSerializable = Load<Common::ShopDailyDealsSerializable>();
    save->SkinsSerializable = Load<Common::SkinsSerializable>();
    save->PurchasesSerializable = Load<Common::PurchasesSerializable>();
    save->OffersSerializable = LoadAll<OfferSerializable>();
    save->TimeRiftSerializable = Load<Common::TimeRiftSerializable>();
    save->TutorialSerializables = LoadAll<TutorialSerializable>();
    save->InterstitialSerializable = LoadInterstitialConfig();
    save->GearGeneralSerializable = Load<Common::GearGeneralSerializable>();
    save->SubscriptionSerializable = Load<Common::SubscriptionSerializable>();
    // What follows begins as the design data say when the save has no record of it. Whoever builds the world
    // sees that by the missing id.
    save->Ads = Find<AdsSerializable>().value_or(save->Ads);
    save->Statistics = Find<StatisticSerializable>().value_or(save->Statistics);
    save->StyleTokensShopSerializable =
        Find<Common::StyleTokensShopSerializable>().value_or(save->StyleTokensShopSerializable);
    save->StartedScenariosSerializable =
        Find<Common::StartedScenariosSerializable>().value_or(save->StartedScenariosSerializable);
    save->RaidsSerializable = Find<Common::RaidsSerializable>().value_or(save->RaidsSerializable);
    LimitWaits(*this, *save, *_config, _clock->UtcNow());
  });
  return save;
}

WorldSerializable StorageManager::LoadWorld(const std::string& mapId) {
  WorldSerializable world;
  if (std::optional<MapSerializable> map = Find<MapSerializable>({{"MapName", mapId}})) {
    world.Map = *map;
  } else {
    world.Map.MapName = mapId;
    Save(world.Map);
  }
  world.Hero = Load<HeroSerializable>();
  MendHero(world.Hero);

  LoadById(*this, mapId, &HexSerializable::HexId, world.HexesByHexId);
  LoadById(*this, mapId, &UnlockerSerializable::LockableEntityId, world.UnlockersByEntityId);
  LoadById(*this, mapId, &ConverterSerializable::Id, world.ConvertersById);
  LoadById(*this, mapId, &ContractProviderSerializable::Id, world.ContractProvidersById);
  LoadById(*this, mapId, &ChestSerializable::ChestId, world.ChestsById);
  LoadById(*this, mapId, &WorkbenchSerializable::Id, world.WorkbenchesById);
  LoadById(*this, mapId, &ObstacleSerializable::Id, world.ObstaclesById);
  LoadById(*this, mapId, &StateableObstacleSerializable::Id, world.StateableObstaclesById);
  LoadById(*this, mapId, &DepositSerializable::Id, world.DepositsById);
  LoadById(*this, mapId, &NonRecoverableDepositSerializable::Id, world.NonRecoverableDepositsById);
  LoadById(*this, mapId, &LockableObjectSerializable::Id, world.LockableObjectsById);
  LoadById(*this, mapId, &TeleportSerializable::Id, world.TeleportById);
  LoadById(*this, mapId, &MonsterSerializable::Id, world.MonsterById);
  LoadById(*this, mapId, &InteractionButtonSerializable::Id, world.InteractionButtonById);
  return world;
}

PurchasesSerializable StorageManager::LoadPurchases() {
  return Load<PurchasesSerializable>();
}

std::vector<ConverterSerializable> StorageManager::LoadAllConverters() {
  return LoadAll<ConverterSerializable>();
}

std::vector<ContractProviderSerializable> StorageManager::LoadAllContractProviders() {
  return LoadAll<ContractProviderSerializable>();
}

std::vector<WorkbenchSerializable> StorageManager::LoadAllWorkbenches() {
  return LoadAll<WorkbenchSerializable>();
}

std::vector<MonsterSerializable> StorageManager::LoadAllMonsters() {
  return LoadAll<MonsterSerializable>();
}

std::vector<NonRecoverableDepositSerializable> StorageManager::LoadNonRecoverableDeposits(
    const std::string& mapId) {
  return LoadAll<NonRecoverableDepositSerializable>({{"MapId", mapId}});
}

void StorageManager::DeleteBonus(const Engine::ObjectId& bonus) {
  Delete<BonusSerializable>(bonus);
}

void StorageManager::DeleteMap(const std::string& mapId) {
  Transact([&] {
    _database->Delete(MapSerializable::Description(), {{"MapName", mapId}});
    DeleteKinds<ChestSerializable, ConverterSerializable, DepositSerializable, HexSerializable,
                InteractionButtonSerializable, LockableObjectSerializable, MonsterSerializable,
                NonRecoverableDepositSerializable, ObstacleSerializable, TeleportSerializable,
                UnlockerSerializable, WorkbenchSerializable, StateableObstacleSerializable>(
        *this, {{"MapId", mapId}});
  });
}

void StorageManager::DeleteAllMapsSaves() {
  DeleteKinds<MapSerializable, HexSerializable, UnlockerSerializable, ConverterSerializable,
              ContractProviderSerializable, ChestSerializable, WorkbenchSerializable, ObstacleSerializable,
              StateableObstacleSerializable, DepositSerializable, NonRecoverableDepositSerializable,
              LockableObjectSerializable, TeleportSerializable, MonsterSerializable,
              InteractionButtonSerializable>(*this, {});
}

}  // namespace Varnholt::Server
