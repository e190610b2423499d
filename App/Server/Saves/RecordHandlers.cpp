#include "App/Server/Saves/RecordHandlers.h"

#include "App/Common/Components/Ads.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Components/Raids.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Components/Statistics.h"
#include "App/Common/Components/Units.h"
#include "App/Server/Saves/DatabaseHandler.h"
#include "App/Server/Saves/EntityRecords.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using enum SaveEntityType;

template <class... Tags>
bool HasAll(Engine::World& world, Engine::Entity entity) {
  return (world.Has<Tags>(entity) && ...);
}

template <class Record>
void SaveAs(Engine::World& world, Engine::Entity entity, DatabaseHandler& database) {
  Record record;
  C_ObjectId& id = *world.Add<C_ObjectId>(entity);
  record.ObjectId = id.ObjectId;
  if constexpr (requires { record.EntityId; }) record.EntityId = world.At<C_EntityId>(entity).EntityId;
  Fill(record, {world, entity});
  database.Save(record);
  // A new one, if the entity had none: it stays with the entity.
  id.ObjectId = record.ObjectId;
}

template <class Record>
void DeleteRecord(Engine::World& world, Engine::Entity entity, DatabaseHandler& database) {
  if (const C_ObjectId* const id = world.Get<C_ObjectId>(entity)) {
    database.Delete(Record::Description(), id->ObjectId);
  }
}

template <class Record, class... Tags>
constexpr RecordHandler Handler(SaveEntityType kind) {
  return {kind, &HasAll<Tags...>, &SaveAs<Record>, &DeleteRecord<Record>};
}
template <class Tag>
constexpr RecordHandler NoRecord() {
  return {Player, &HasAll<Tag>, nullptr, nullptr};
}

// An entity may have the tags of several kinds: the first one counts.
constexpr RecordHandler Handlers[] = {
    Handler<HexSerializable, C_HexTag>(Hex),
    Handler<HeroSerializable, C_HeroTag>(Hero),
    Handler<UnlockerSerializable, C_UnlockerTag>(Unlocker),
    Handler<AdsSerializable, C_AdsTag>(Ads),
    Handler<ConverterSerializable, C_ConverterTag>(Converter),
    Handler<ChestSerializable, C_ChestTag>(Chest),
    Handler<WorkbenchSerializable, C_WorkbenchTag>(Workbench),
    Handler<ObstacleSerializable, C_ObstacleTag>(Obstacle),
    Handler<StateableObstacleSerializable, C_StateableObstacleTag>(StateableObstacle),
    Handler<NonRecoverableDepositSerializable, C_ResourceDepositTag, C_NonRecoverableResourceDepositTag>(
        NonRecoverableDeposit),
    Handler<DepositSerializable, C_ResourceDepositTag>(Deposit),
    Handler<LockableObjectSerializable, C_LockableObjectTag>(LockableObject),
    Handler<TeleportSerializable, C_TeleportTag>(Teleport),
    Handler<QuestSerializable, C_QuestTag>(Quest),
    Handler<StatisticSerializable, C_StatisticsContainerTag>(Statistic),
    Handler<MonsterSerializable, C_MonsterTag>(Monster),
    Handler<InteractionButtonSerializable, C_InteractionButtonTag>(InteractionButton),
    Handler<InterstitialSerializable, C_InterstitialConfig>(Interstitial),
    NoRecord<C_UnsavableBonusTag>(),
    Handler<BonusSerializable, C_BonusTag>(Bonus),
    Handler<DoubleGatherSerializable, C_DoubleGatherFeature>(DoubleGather),
    Handler<TimerRewardSerializable, C_TimerReward>(TimerReward),
    Handler<DailyRewardSerializable, C_DailyRewardTotal>(DailyReward),
    Handler<DayRewardSerializable, C_DayReward>(DayReward),
    Handler<StyleTokensShopSerializable, C_StyleTokensShopData>(StyleTokensShop),
    Handler<HardCurrencyShopSerializable, C_HardCurrencyShopData>(HardCurrencyShop),
    NoRecord<C_GodTag>(),
    NoRecord<C_DecorTag>(),
    NoRecord<C_OfferObjectTag>(),
    Handler<OfferSerializable, C_OfferTag>(Offer),
    Handler<SkinsSerializable, C_Skins>(Skins),
    Handler<ShopDailyDealsSerializable, C_ShopDailyDeals>(ShopDailyDeals),
    Handler<GearChestShopSerializable, C_GearChestConfig>(GearChestShop),
    Handler<PurchasesSerializable, C_Purchases>(Purchases),
    Handler<StartedScenariosSerializable, C_StartedScenariosData>(StartedScenarios),
    Handler<RaidsSerializable, C_RaidTag>(Raids),
    Handler<TimeRiftSerializable, C_TimeRiftTag>(TimeRift),
    Handler<TutorialSerializable, C_TutorialState>(Tutorial),
    Handler<SubscriptionSerializable, C_SubscriptionConfig>(Subscription),
    Handler<ContractProviderSerializable, C_ContractProviderTag>(ContractProvider),
    Handler<GearGeneralSerializable, C_GearGeneralTag>(GearGeneral),
};

}  // namespace

const RecordHandler* FindRecordHandler(SaveEntityType kind) {
  for (const RecordHandler& handler : Handlers) {
    if (handler.Save && handler.Kind == kind) return &handler;
  }
  return nullptr;
}

const RecordHandler* FindRecordHandler(Engine::World& world, Engine::Entity entity) {
  for (const RecordHandler& handler : Handlers) {
    if (handler.IsOfThisKind(world, entity)) return &handler;
  }
  return nullptr;
}

}  // namespace Varnholt::Server
