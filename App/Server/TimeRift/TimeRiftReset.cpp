#include "App/Server/TimeRift/TimeRiftReset.h"

#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Saves/FeatureSaves.h"
#include "App/Common/Saves/PlayerSaves.h"
#include "App/Common/Saves/QuestSaves.h"
#include "App/Common/Saves/ShopSaves.h"
#include "App/Server/Saves/StorageManager.h"
#include "App/Server/TimerReward/TimerReward.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

// The token of the offer that switches ads off. The player has paid for it, so it outlives every run.
std::optional<int> NoAdsToken(const GameConfig& config) {
  for (const ItemAmountSerializable& reward : config.ShopConfig.NoAdsOfferConfig.Rewards) {
    if (reward.ItemType == ItemType::Token) return TokenRegistry::GetIntToken(reward.Data);
  }
  return std::nullopt;
}

// What the player has earned and not taken yet.
std::vector<ItemAmount> FindWhatWaits(StorageManager& storage, const GameConfig& config) {
  std::vector<ItemAmount> waiting;
  if (const auto quest = storage.Find<QuestSerializable>({{"IsActiveQuest", true}}))
    waiting = quest->DueRewards;
  const auto timer = storage.Load<TimerRewardSerializable>();
  const std::optional<ItemAmount> gift =
      FindReadyReward(config.PeriodicEventsConfig.TimerRewardConfig, timer.CurrentIndex, timer.RewardTime,
                      Engine::Application::Current().GetClock().UtcNow());
  if (gift) waiting.push_back(*gift);
  return waiting;
}

void ResetHero(StorageManager& storage, const GameConfig& config) {
  const HeroSerializable old = storage.Load<HeroSerializable>();
  HeroSerializable hero;
  hero.ObjectId = old.ObjectId;
  hero.EntityId = old.EntityId;
  hero.Health = old.Health;
  hero.EquipmentInventory = old.EquipmentInventory;
  hero.Inventory.TieredStackableItems = old.Inventory.TieredStackableItems;
  const TimeRiftConfig& timeRift = config.FeaturesConfig.TimeRiftConfig;
  for (const ItemType type : timeRift.SavableStackableItems)
    hero.Inventory.SetStackableItem(type, old.Inventory.GetStackableItemBy(type));
  for (const ItemAmount& item : FindWhatWaits(storage, config)) {
    if (std::ranges::count(timeRift.SavableStackableItems, item.ItemType))
      hero.Inventory.SetStackableItem(item.ItemType,
                                      hero.Inventory.GetStackableItemBy(item.ItemType) + item.Amount);
  }
  const std::optional<int> noAds = NoAdsToken(config);
  if (noAds && old.Inventory.HasToken(*noAds)) hero.Inventory.AddToken(*noAds);
  hero.Inventory.AddToken(TokenRegistry::GetIntToken(timeRift.EnableToken));
  storage.Save(hero);
}

void DeleteProgress(StorageManager& storage) {
  storage.DeleteAllMapsSaves();
  storage.DeleteAll<QuestSerializable>();
  storage.DeleteAll<OfferSerializable>();
  storage.DeleteAll<RaidsSerializable>();
  storage.DeleteAll<ShopDailyDealsSerializable>();
  storage.DeleteAll<DoubleGatherSerializable>();
  storage.DeleteAll<StartedScenariosSerializable>();
  storage.DeleteAll<TimerRewardSerializable>();
  storage.DeleteAll<AdsSerializable>();
  storage.DeleteAll<GearGeneralSerializable>();
}

// A bonus stays when the thing that gives it stays.
void RenumberBonuses(StorageManager& storage, int skins, int timeRift, int& nextEntityId) {
  for (BonusSerializable& bonus : storage.LoadAll<BonusSerializable>()) {
    switch (bonus.BonusFeatureType) {
      case BonusFeatureType::Skin: bonus.ProducerEntityId = skins; break;
      case BonusFeatureType::TimeRift:
      case BonusFeatureType::Equipment: bonus.ProducerEntityId = timeRift; break;
      default: storage.DeleteBonus(bonus.ObjectId); continue;
    }
    bonus.EntityId = nextEntityId++;
    storage.Save(bonus);
  }
}

}  // namespace

int ResetSaveForTimeRift(StorageManager& storage, const GameConfig& config) {
  int restarts = 0;
  storage.Transact([&] {
    ResetHero(storage, config);
    DeleteProgress(storage);

    // The god and the hero have the first two numbers.
    int nextEntityId = 2;
    SkinsSerializable skins = storage.Load<SkinsSerializable>();
    skins.EntityId = nextEntityId++;
    storage.Save(skins);
    TimeRiftSerializable timeRift = storage.Load<TimeRiftSerializable>();
    timeRift.EntityId = nextEntityId++;
    restarts = ++timeRift.RestartAmount;
    storage.Save(timeRift);
    RenumberBonuses(storage, skins.EntityId, timeRift.EntityId, nextEntityId);
    SubscriptionSerializable subscription = storage.Load<SubscriptionSerializable>();
    subscription.EntityId = nextEntityId++;
    storage.Save(subscription);

    storage.ChangePlayerData([&](PlayerSerializable& player) {
      player.CurrentMapId = config.PlanetsConfig.Planets.at(0).MainLocation;
      player.LastAvailableEntityId = nextEntityId;
      player.IsTimeRiftInProcess = false;
    });
  });
  storage.Backups().Request();
  return restarts;
}

}  // namespace Varnholt::Server
