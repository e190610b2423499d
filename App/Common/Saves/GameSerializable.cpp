/*
 * Lists the fields of a whole save and of its part for one map, and finds a deposit by its id
 * across the two maps that hold deposits.
 */
#include "App/Common/Saves/GameSerializable.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(WorldSerializable, Map, Hero, HexesByHexId, UnlockersByEntityId, ConvertersById,
         ContractProvidersById, ChestsById, WorkbenchesById, ObstaclesById, StateableObstaclesById,
         LockableObjectsById, DepositsById, NonRecoverableDepositsById, TeleportById, MonsterById,
         InteractionButtonById, HeroSpawnPointOnStart);
DESCRIBE(GameSerializable, GameWorld, Player, Ads, Bonuses, DoubleGather, ActiveQuest, AllQuests, TimerReward,
         Statistics, DailyRewardSerializable, DayRewardsSerializable, OffersSerializable,
         HardCurrencyShopSerializable, GearChestsSerializable, StyleTokensShopSerializable,
         ShopDailyDealsSerializable, SkinsSerializable, PurchasesSerializable, StartedScenariosSerializable,
         RaidsSerializable, TimeRiftSerializable, InterstitialSerializable, TutorialSerializables,
         GearGeneralSerializable, SubscriptionSerializable);

const DepositSerializable* WorldSerializable::GetDepositsById(int id) const {
  // Deposits that grow back are searched first, so they win if an id is in both maps. The pointer
  // leads into the save itself and holds only as long as that entry does.
  if (const auto found = DepositsById.find(id); found != DepositsById.end()) return &found->second;
  const auto found = NonRecoverableDepositsById.find(id);
  // The caller gets the common deposit part of the record and can't tell from it which map it came
  // from.
  return found != NonRecoverableDepositsById.end() ? &found->second : nullptr;
}

}  // namespace Varnholt::Common
