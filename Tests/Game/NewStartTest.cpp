#include <gtest/gtest.h>

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Entities/DumpWorld.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Messages/AdsMessages.h"
#include "App/Common/Messages/ContractMessages.h"
#include "App/Common/Messages/GearMessages.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Messages/RaidMessages.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Messages/RewardMessages.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Messages/SkinMessages.h"
#include "App/Common/Messages/StatisticsMessages.h"
#include "App/Common/Messages/TimeRiftMessages.h"
#include "App/Common/Messages/UnitMessages.h"
#include "App/Common/Services/DesignData.h"
#include "App/Server/Lockables/ServerLockableManager.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/GameConfig.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt {
namespace {

using namespace Common;
using Engine::JsonValue;

// What a new start may change, by the names of components and their fields.
const std::set<std::string> Passing{
    // Numbers are given anew, and time goes by.
    "C_EntityId", "C_ObjectId", "C_QuestTime", "TimeLeftInSeconds",
    // Monsters rise again. Where everybody stands is up to the client.
    "C_CanRespawn", "C_IsAlive", "C_LastTakenDamage", "C_Transform", "C_UnitState", "CS_Collider",
    "CS_InteractableColliders",
    // What has appeared or opened forgets what it waited for, and what barred the way.
    "C_LockableObjectLockedCollidersLink", "C_LockableObjectSpawnerState_Deactivated",
    "C_LockableObjectSpawnerTag", "C_MonsterEntity", "C_ShowTrackTag", "CS_ChildrenForShow",
    "CS_ChildrenForUnlock", "CS_ShowRequirements", "CS_UnlockRequirements",
    // Nobody asks a trader without a contract. The others are for the client, or for the next start.
    "C_ContractProvider", "C_DailyRewardDaysForCollect", "C_WasCompletedContracts"};

// All that the server knows: "HeroEntity C_Skins SelectedId" is "1".
using Facts = std::map<std::string, std::string>;

void AddFacts(const JsonValue& json, const std::string& name, Facts& facts) {
  for (const JsonValue& element : json.Elements()) facts[name + " " + PrintJson(element)] = "there";
  if (json.As<JsonValue::List>()) return;
  facts[name] = json.IsNull() || !json.Members().empty() ? "there" : PrintJson(json);
  for (const auto& [member, value] : json.Members()) {
    // What is switched off is as good as absent.
    if (!Passing.contains(member) && !value.Find("enabled")) AddFacts(value, name + " " + member, facts);
  }
}

Engine::World& ServerOf(GameRun& game) {
  return *game.App.GetWorlds().Find("ServerWorld");
}

Facts FactsOf(GameRun& game) {
  Facts facts;
  const JsonValue world = DumpWorld(ServerOf(game));
  for (const JsonValue& entity : world.Elements()) {
    const JsonValue& components = *entity.Find("components");
    // Empty chests, open barriers and what was made for another map are there until the next start.
    const bool isEmpty = FindIn<C_FullIdTag>(components) && !FindIn<C_EntityIdCleanupTag>(components);
    if (isEmpty || FindIn<C_LockableObjectLockedColliderTag>(components) ||
        FindIn<C_ContractProcessFromOtherMapTag>(components))
      continue;
    AddFacts(components, *entity.Find("name")->As<std::string>(), facts);
  }
  return facts;
}

void ExpectSame(Facts before, Facts after) {
  for (const auto& [name, value] : after) before.try_emplace(name, "absent");
  std::string changes, told = " ";
  for (const auto& [name, value] : before) {
    const std::string& now = after.try_emplace(name, "absent").first->second;
    // What is gone has lost all its parts.
    if (now == value || name.starts_with(told)) continue;
    changes += fmt::format("\n{} was {} and is {} after a new start", name, value, now);
    told = name + " ";
  }
  EXPECT_TRUE(changes.empty()) << "Save this (docs/adding-things.md, A record) or, if it may change, name it "
                                  "in Passing:"
                               << changes;
}

template <Message T>
void Ask(GameRun& game, T message) {
  SendToOtherSide(*game.Client(), std::move(message));
  game.Frame();
}

// Asks for the same with each thing of a kind that can be seen. The message begins with the thing's number.
template <class Tag, Message T, class... Values>
void AskEach(GameRun& game, Values... values) {
  for (auto [thing, id] :
       ServerOf(game).Query<const C_EntityId>().template With<Tag, C_LockableShowState_Shown>())
    Ask(game, T{id.EntityId, values...});
}

void Give(const ItemAmount& item, int receiver = EntityRegistry::HeroEntityId) {
  ManagerFactory::Get<Server::ServerTransactionManager>().ApplyTransactionImmediate(
      {item, EntityRegistry::GodEntityId, receiver});
}

// All days of the calendar go by.
void PassCalendar(GameRun& game) {
  for (size_t day = 0; day < game.Design().FeaturesConfig.DailyRewardFeatureConfig.Free.size(); ++day)
    Ask(game, DailyRewardPromoteDayNetworkMessage{true});
}

void OpenFeatures(GameRun& game) {
  for (const char* const token : {"daily_rewards_enabled", "double_gather_enabled", "timer_reward_enabled",
                                  "raids_enabled", "time_rift_enabled", "offer_settler_trigger"})
    Give({ItemType::Token, TokenRegistry::GetIntToken(token)});
  Give({ItemType::Skin, 1});
  game.Frame();
  // Some gifts come only in the first calendar.
  PassCalendar(game);
}

void OpenLand(GameRun& game) {
  Engine::World& server = ServerOf(game);
  const auto open = [&](auto things) {
    for (auto [thing] : things) ServicesOf(server).Need<Server::ServerLockableManager>().Unlock(thing);
    game.Wait(0.1);
  };
  // What stands on new land opens at the next visit. Until then a part of its price is paid.
  open(server.Query<>().With<C_LockableLockState_Locked, C_LockableShowState_Shown>().None<C_HexTag>());
  for (int i = 0; i < 9; ++i)
    open(server.Query<>().With<C_LockableLockState_Locked, C_LockableShowState_Shown, C_HexTag>());
  for (auto [platform, id, lockable] : server.Query<const C_EntityId, const C_LockableLink>()
                                           .With<C_UnlockerTag, C_LockableShowState_Shown>())
    Give({server.At<CS_UnlockRequirements>(lockable.Entity).at(0).Requirement.ItemType, 1}, id.EntityId);
}

void UseMap(GameRun& game) {
  for (const ItemType item : StaticCaches::ResourceItems) Give({item, 500});
  AskEach<C_MonsterTag, ChangeMonsterStateNetworkMessage>(game, MonsterState::Spawned);
  AskEach<C_MonsterTag, ChangeUnitPeacefulStateNetworkMessage>(game, true);
  AskEach<C_MonsterTag, UnitDamageNetworkMessage>(game, EntityRegistry::HeroEntityId, 9999.0f);
  AskEach<C_MonsterTag, UnitSetCanRespawnNetworkMessage>(game, true);
  AskEach<C_NonRecoverableResourceDepositTag, DepositHealthPointChangedNetworkMessage>(game, 0.0f, 0.0f, 0);
  AskEach<C_ContractProviderTag, ContractStartRequestNetworkMessage>(game, 0, 1);
  AskEach<C_ObstacleTag, ChangeObstacleTransformNetworkMessage>(game, int16_t{0});
  for (auto [obstacle, tag] : ServerOf(game).Query<const C_FullIdTag>().With<C_InteractiveAreaShown>())
    Ask(game, RequestInteractionAreaVisibilityNetworkMessage{tag.FullIdTag, false});
  for (auto [plant, tag] : ServerOf(game).Query<const C_FullIdTag>().With<C_StateableObstacleTag>())
    Ask(game, RequestTurnOffMapObjectNetworkMessage{tag.FullIdTag});
  game.App.GetClock().Pass(600);
  game.Wait(0.1);
  AskEach<C_ChestTag, RequestResourcePurchaseNetworkMessage>(game, true, PurchasedResourceSource::Chest);
  AskEach<C_ConverterTag, ContractStartRequestNetworkMessage>(game, 0, 3);
}

void UseFeatures(GameRun& game) {
  for (const ItemType item : {ItemType::HardCurrency, ItemType::RiftShard}) Give({item, 500});
  for (const GearConfig& gear : ManagerFactory::Get<DesignData>().GameConfig->GearsConfig.Gears) {
    Give({static_cast<ItemType>(gear.GearType), 1, 0});
    Ask(game, PutOnEquipmentRequestNetworkMessage{gear.EquipType, gear.GearType});
  }
  Ask(game, ShopDailyDealsRequestPurchaseNetworkMessage{0});
  Ask(game, HardCurrencyAdsPurchaseCompleteNetworkMessage{"coins_for_ad"});
  Ask(game, ShopStyleTokensRequestPurchaseNetworkMessage{"style_ad"});
  Ask(game, RequestProductPurchaseNetworkMessage{"coins_small", "payment"});
  Ask(game, CurrentAdsLimitDecrementRequestNetworkMessage{});
  Ask(game, RequestChangeStatisticsNetworkMessage{{{StatisticType::PaymentCount, 1}}});
  Ask(game, TimerRewardClaimRequestNetworkMessage{});
  Ask(game, RequestTimeRiftBonusUpgradeNetworkMessage{TieredBonusType::TimeRiftHP, 1});
  PassCalendar(game);
  Ask(game, DayRewardCollectRequestNetworkMessage{"f_c_0"});
  Ask(game, SelectSkinRequestNetworkMessage{1});
}

// Goes to each map twice, doing there what a player does in the end.
TEST(NewStart, ChangesNothing) {
  const Engine::TemporaryFolder folder;
  double hours = 0;
  Facts facts;
  for (const std::string map : {"planet02", "planet02", "reef02", "reef02", "cave01", "cave01", "planet03",
                                "planet03", "vale03", "vale03", "raid", "planet02"}) {
    const bool isRaid = map == "raid";
    GameRun game(folder.Path(), hours);
    // No workshop ends a piece of work while the game starts.
    for (ConverterTypeConfig& workshop : game.Design().GameObjectConfigs.Converters)
      workshop.Contract.Duration = 60;
    ASSERT_TRUE(game.Play());
    facts.empty() ? OpenFeatures(game) : ExpectSame(facts, FactsOf(game));
    // Workshops have made what was ordered before the hero leaves.
    game.App.GetClock().Pass(600);
    game.Wait(0.1);
    isRaid ? Ask(game, StartRaidMapRequestNetworkMessage{})
           : ManagerFactory::Get<Client::ClientGameManager>().RequestToMoveToAnotherMap(map, std::nullopt);
    ASSERT_TRUE(game.Until([&] { return !game.Client(); }) && game.Play());
    if (isRaid) {
      Ask(game, RequestPurchaseRaidBonusNetworkMessage{BonusType::SwordDamage});
    } else {
      OpenLand(game);
      UseMap(game);
      UseFeatures(game);
    }
    game.Wait(0.1);
    facts = FactsOf(game);
    hours += game.App.GetClock().SecondsSinceStart() / 3600;
  }
}

}  // namespace
}  // namespace Varnholt
