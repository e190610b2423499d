#include "App/Common/Raids/RaidLevels.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/ContentChanges/ContentChanges.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

void GiveBack(InventorySerializable& hero, const ItemAmountSerializable& price) {
  hero.SetStackableItem(price.ItemType, hero.GetStackableItemBy(price.ItemType) + price.Amount);
}

// What the hero has paid for the raid, and for help on it.
void GiveBackPrices(InventorySerializable& hero, const RaidsSerializable& raid, const RaidsConfig& raids) {
  GiveBack(hero, raids.StartPrice);
  for (const auto& [type, help] : {std::pair(BonusType::SwordDamage, raid.HasDamageBonus),
                                   std::pair(BonusType::MaxHP_Absolute, raid.HasHpBonus),
                                   std::pair(BonusType::HPRegeneration, raid.HasRegenBonus)}) {
    const RaidBonusConfig* const bonus = raids.GetBonusByBonusType(type);
    if (bonus && help == AdsRewardGettingType::Currency) GiveBack(hero, bonus->Price);
  }
}

}  // namespace

void SettleRaid(StorageManager& storage, GameSerializable& save, const GameConfig& config) {
  RaidsSerializable& raid = save.RaidsSerializable;
  const RaidsConfig& raids = config.FeaturesConfig.RaidsConfig;
  if (!raid.LevelLocator || FindRaidLevel(raids, *raid.LevelLocator)) return;
  // Once the raid is paid for, RaidStartType has this value. Until then it tells how the hero is going to
  // pay.
  constexpr int Paid = -1;
  if (!raid.DueRewards.empty()) {
    GiveDueReward(storage, save, config, raid.DueRewards);
  } else if ((raid.Status == RaidState::InProgress || raid.Status == RaidState::Completed) &&
             raid.RaidStartType == Paid) {
    GiveBackPrices(save.GameWorld.Hero.Inventory, raid, raids);
    storage.Save(save.GameWorld.Hero);
  }
  raid.DueRewards.clear();
  raid.LevelLocator.reset();
  raid.RaidStartType = Paid;
  raid.Status = RaidState::Finished;
  storage.Save(raid);
}

}  // namespace Varnholt::Server
