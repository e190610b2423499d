#include "App/Common/Raids/RaidLevels.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/ContentChanges/ContentChanges.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Server {

using namespace Common;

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
    const ItemAmountSerializable& price = raids.StartPrice;
    HeroSerializable& hero = save.GameWorld.Hero;
    hero.Inventory.SetStackableItem(price.ItemType,
                                    hero.Inventory.GetStackableItemBy(price.ItemType) + price.Amount);
    storage.Save(hero);
  }
  raid.DueRewards.clear();
  raid.LevelLocator.reset();
  raid.RaidStartType = Paid;
  raid.Status = RaidState::Finished;
  storage.Save(raid);
}

}  // namespace Varnholt::Server
