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

// These belong to the player, not to the run: he has paid for an end to ads, and told how he likes the game.
std::vector<std::string> TokensOfThePlayer(const GameConfig& config) {
  std::vector<std::string> tokens{RateUsConfig::DoneToken};
  for (const ItemAmountSerializable& reward : config.ShopConfig.NoAdsOfferConfig.Rewards) {
    if (reward.ItemType == ItemType::Token) tokens.push_back(reward.Data);
  }
  return tokens;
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
  // His outfits stay, and the inventory names them, too.
  std::ranges::copy_if(old.Inventory.DataItems, std::back_inserter(hero.Inventory.DataItems),
                       [](const auto& items) { return items.k == ItemType::Skin; });
  const TimeRiftConfig& timeRift = config.FeaturesConfig.TimeRiftConfig;
  for (const ItemType type : timeRift.SavableStackableItems)
    hero.Inventory.SetStackableItem(type, old.Inventory.GetStackableItemBy(type));
  for (const ItemAmount& item : FindWhatWaits(storage, config)) {
    if (std::ranges::count(timeRift.SavableStackableItems, item.ItemType))
      hero.Inventory.SetStackableItem(item.ItemType,
                                      hero.Inventory.GetStackableItemBy(item.ItemType) + item.Amount);
  }
  for (const std::string& name : TokensOfThePlayer(config)) {
    const int token = TokenRegistry::GetIntToken(name);
    if (old.Inventory.HasToken(token)) hero.Inventory.AddToken(token);
  }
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
