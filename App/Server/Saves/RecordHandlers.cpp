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
  // An entity that had no id keeps the new one.
  id.ObjectId = record.ObjectId;
}

template <class Record>
void DeleteRecord(Engine::World& world, Engine::Entity entity, DatabaseHandler& database) {
  if (const C_ObjectId* const id = world.Get<C_ObjectId>(entity)) {
    database.Delete(Record::Description(), id->ObjectId);
  }
}

template <class Record, class... Tags>
constexpr RecordHandler Handler() {
  return {&HasAll<Tags...>, &SaveAs<Record>, &DeleteRecord<Record>};
}
template <class Tag>
constexpr RecordHandler NoRecord() {
  return {&HasAll<Tag>, nullptr, nullptr};
}

// An entity may have the tags of several kinds: the first one counts.
constexpr RecordHandler Handlers[] = {
    Handler<HexSerializable, C_HexTag>(),
    Handler<HeroSerializable, C_HeroTag>(),
    Handler<UnlockerSerializable, C_UnlockerTag>(),
    Handler<AdsSerializable, C_AdsTag>(),
    Handler<ConverterSerializable, C_ConverterTag>(),
    Handler<ChestSerializable, C_ChestTag>(),
    Handler<WorkbenchSerializable, C_WorkbenchTag>(),
    Handler<ObstacleSerializable, C_ObstacleTag>(),
    Handler<StateableObstacleSerializable, C_StateableObstacleTag>(),
    Handler<NonRecoverableDepositSerializable, C_ResourceDepositTag, C_NonRecoverableResourceDepositTag>(),
    Handler<DepositSerializable, C_ResourceDepositTag>(),
    Handler<LockableObjectSerializable, C_LockableObjectTag>(),
    Handler<TeleportSerializable, C_TeleportTag>(),
    Handler<QuestSerializable, C_QuestTag>(),
    Handler<StatisticSerializable, C_StatisticsContainerTag>(),
    Handler<MonsterSerializable, C_MonsterTag>(),
    Handler<InteractionButtonSerializable, C_InteractionButtonTag>(),
    Handler<InterstitialSerializable, C_InterstitialConfig>(),
    NoRecord<C_UnsavableBonusTag>(),
    Handler<BonusSerializable, C_BonusTag>(),
    Handler<DoubleGatherSerializable, C_DoubleGatherFeature>(),
    Handler<TimerRewardSerializable, C_TimerReward>(),
    Handler<DailyRewardSerializable, C_DailyRewardTotal>(),
    Handler<DayRewardSerializable, C_DayReward>(),
    Handler<StyleTokensShopSerializable, C_StyleTokensShopData>(),
    Handler<HardCurrencyShopSerializable, C_HardCurrencyShopData>(),
    NoRecord<C_GodTag>(),
    NoRecord<C_DecorTag>(),
    NoRecord<C_OfferObjectTag>(),
    Handler<OfferSerializable, C_OfferTag>(),
    Handler<SkinsSerializable, C_Skins>(),
    Handler<ShopDailyDealsSerializable, C_ShopDailyDeals>(),
    Handler<GearChestShopSerializable, C_GearChestConfig>(),
    Handler<PurchasesSerializable, C_Purchases>(),
    Handler<StartedScenariosSerializable, C_StartedScenariosData>(),
    Handler<RaidsSerializable, C_RaidTag>(),
    Handler<TimeRiftSerializable, C_TimeRiftTag>(),
    Handler<TutorialSerializable, C_TutorialState>(),
    Handler<SubscriptionSerializable, C_SubscriptionConfig>(),
    Handler<ContractProviderSerializable, C_ContractProviderTag>(),
    Handler<GearGeneralSerializable, C_GearGeneralTag>(),
};

}  // namespace

const RecordHandler* FindRecordHandler(Engine::World& world, Engine::Entity entity) {
  for (const RecordHandler& handler : Handlers) {
    if (handler.IsOfThisKind(world, entity)) return &handler;
  }
  return nullptr;
}

}  // namespace Varnholt::Server
