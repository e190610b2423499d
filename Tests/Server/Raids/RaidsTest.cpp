#include <gmock/gmock.h>

#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Events/UnitEvents.h"
#include "App/Common/Messages/RaidMessages.h"
#include "App/Common/Messages/SessionMessages.h"
#include "App/Server/Raids/RaidRules.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Engine/App/Application.h"
#include "Tests/Common/FullMap.h"
#include "Tests/Common/TestGame.h"
#include "Tests/TemporaryFolder.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using testing::ElementsAre;

// A raid with two monsters and the guard of a machine, which costs two fuel and gives seven wood.
struct Raids : testing::Test {
  Raids() {
    Content.Config.UnitsTypeConfigs.Monsters = {{.Speed = 2, .MaxHealth = 10}};
    const auto raid = std::make_shared<MapConfig>(Content.Map);
    raid->Id = "raid";
    raid->MapProperties.MapType = MapType::Raid;
    raid->Monsters = {On<MonsterConfig>(FullMap::Open, "1"), On<MonsterConfig>(FullMap::Open, "2")};
    raid->Monsters[0].Id = 1;
    raid->Monsters[1].Id = 2;
    raid->LockableObjects[0].MonsterSpawner.emplace().MonsterConfig.Id = Guard;
    for (MapPointConfig& point : raid->MapPoints) point.FullIdTag.MapId = "raid";
    raid->MapProperties.SpawnPoint.MapId = "raid";
    Content.Config.MapConfigs.push_back(raid);

    RaidsConfig& config = Content.Config.FeaturesConfig.RaidsConfig;
    config = {.EnableToken = "raids",
              .StartPrice = {ItemType::Fuel, 2},
              .SkipitsStartPrice = 1,
              .RevivePrice = {ItemType::HardCurrency, 10},
              .MaxFuelCount = 3};
    config.Planets = {{.PlanetId = "planet", .Levels = {{.GlobalIdx = 4, .MaxHeroLevel = 9}}}};
    RaidLevelConfig& level = config.Planets[0].Levels[0];
    level.Map.Key = "raid";
    level.Rewards = {{ItemType::Wood, 7}, {ItemType::PotatoChips, 1, "2"}, {ItemType::Axe, 2}};
    level.AdsBonusInPercent = 15;
    level.BonusPrice = {ItemType::HardCurrency, 4};
    level.HardCurrencyBonusInPercent = 100;
  }

  // The save says where the player is, and how his raid stands.
  void Load(const std::string& map, RaidState state, int startType = -1,
            MonsterState monsters = MonsterState::Spawned, bool wasRevived = false) {
    Transactions.Reset();
    Game = std::make_unique<TestGame>(Content);
    GameSerializable& save = Game->Save;
    save.GameWorld.Map.MapName = map;
    save.GameWorld.HeroSpawnPointOnStart = Content.Config.GetMapConfig(map).MapProperties.SpawnPoint;
    save.RaidsSerializable.Status = state;
    if (state != RaidState::None) save.RaidsSerializable.LevelLocator = {"planet", 0, 4};
    save.RaidsSerializable.MainMapId = Content.Map.Id;
    save.RaidsSerializable.WasRevived = wasRevived;
    if (wasRevived) save.RaidsSerializable.HasHpBonus = AdsRewardGettingType::Ads;
    for (const int id : {1, 2}) save.GameWorld.MonsterById[id] = {.Id = id, .State = monsters};
    save.RaidsSerializable.RaidStartType = startType;
    save.RaidsSerializable.LastFuelRecovery = Game->Clock.UtcNow();
    Game->Server.Services.Add(Transactions);
    Told += Game->Network.ClientDispatcher().Subscribe<ChangeMapRequestNetworkMessage>(
        [this](const auto& message) { Journeys.push_back(message->MapId); });
    Game->Step();
    Transactions.SetWorld(Game->Server.World);
    Owned().AddItem(ItemType::Fuel, 3);
    AddRaidStart(Game->Server.World);
    AddRaidOutcome(Game->Server.World);
    Step();
  }
  void Step(double seconds = 0.02) {
    Game->Step(seconds);
    Game->Settle();
    Transactions.ApplyTransactions();
    Game->Settle();
  }
  template <Message T>
  void Ask(T message) {
    Game->SendToServer(message);
    Step();
  }

  // Asks twice within one update, as two quick taps do.
  template <Message T>
  void AskTwice(T message) {
    Game->SendToServer(message);
    Ask(message);
  }

  Inventory& Owned() { return Game->Server.HeroInventory(); }
  RaidState State() { return Game->Server.World.Single<C_RaidState>().State; }
  void KillAll() {
    for (auto [monster, state, config] : Game->Server.World.Query<C_MonsterState, const C_MonsterConfig>()) {
      if (config.Config->Id != Guard) state.State = MonsterState::WasDead;
    }
    Game->Server.Events.Publish(MonsterKillEvent{});
    Step();
  }

  static constexpr int Guard = 3;
  Engine::TemporaryFolder Folder;
  FullMap Content;
  Engine::Application Application{{.Data = Folder.Path()}};
  ServerTransactionManager Transactions;
  Engine::Subscriptions Told;
  std::vector<std::string> Journeys;
  std::unique_ptr<TestGame> Game;
};

TEST_F(Raids, BeginOnceAndArePaidForOnTheirMap) {
  Load(Content.Map.Id, RaidState::None);
  Ask(StartRaidMapRequestNetworkMessage{.StartType = RaidLevelStartType::Skipit});
  EXPECT_EQ(State(), RaidState::None);
  for (int i = 0; i < 2; ++i) Ask(StartRaidMapRequestNetworkMessage{.StartType = RaidLevelStartType::Fuel});
  EXPECT_EQ(State(), RaidState::InProgress);
  EXPECT_THAT(Journeys, ElementsAre("raid"));
  EXPECT_EQ(Owned().GetItemAmount(ItemType::Fuel), 3);

  const int fuel = static_cast<int>(RaidLevelStartType::Fuel);
  Load("raid", RaidState::InProgress, fuel);
  EXPECT_EQ(Owned().GetItemAmount(ItemType::Fuel), 1);
  EXPECT_FALSE(Game->Server.World.Single<C_RaidsDates>().LastAdsStart.IsSet()) << "an ad may start another";
  // The game ended before the hero got to the raid's map.
  Load(Content.Map.Id, RaidState::InProgress, fuel);
  EXPECT_EQ(Owned().GetItemAmount(ItemType::Fuel), 3);
  EXPECT_EQ(State(), RaidState::Finished);
}

TEST_F(Raids, RewardWhoBeatsAllMonstersAndSendHimHome) {
  Load("raid", RaidState::InProgress);
  KillAll();
  EXPECT_EQ(State(), RaidState::Completed);
  Ask(RequestRaidRewardActionNetworkMessage{RaidRewardActionType::AdsBonus});
  for (int i = 0; i < 2; ++i) Ask(RequestRaidRewardActionNetworkMessage{RaidRewardActionType::CollectReward});
  EXPECT_EQ(Owned().GetItemAmount(ItemType::Wood), 9);
  EXPECT_TRUE(Owned().HasItemAmount({ItemType::PotatoChips, 2, 2}));
  EXPECT_EQ(Owned().GetLastObtainedItemTier(ItemType::Axe), 2) << "There is no more of an axe";
  EXPECT_EQ(State(), RaidState::Collected);
  EXPECT_TRUE(Journeys.empty());
  Step(2.1);
  Step(2.1);
  Ask(RequestRaidFailActionNetworkMessage{RaidFailActionType::Leave});
  EXPECT_THAT(Journeys, ElementsAre(Content.Map.Id));
}

TEST_F(Raids, AreLeftOnceAndWithTheReward) {
  for (const bool isClaimed : {false, true}) {
    Load("raid", RaidState::InProgress);
    KillAll();
    Journeys.clear();
    if (isClaimed) Ask(RequestRaidRewardActionNetworkMessage{RaidRewardActionType::CollectReward});
    AskTwice(RequestRaidFailActionNetworkMessage{RaidFailActionType::Leave});
    for (int i = 0; i < 2; ++i) Step(2.1);
    EXPECT_EQ(Owned().GetItemAmount(ItemType::Wood), 7);
    EXPECT_THAT(Journeys, ElementsAre(Content.Map.Id));
  }
}

TEST_F(Raids, IncreaseTheRewardForOnePrice) {
  Load("raid", RaidState::InProgress);
  KillAll();
  Owned().AddItem(ItemType::HardCurrency, 10);
  AskTwice(RequestRaidRewardActionNetworkMessage{RaidRewardActionType::CurrencyBonus});
  EXPECT_EQ(Owned().GetItemAmount(ItemType::HardCurrency), 6);
  // An ad would give less.
  Ask(RequestRaidRewardActionNetworkMessage{RaidRewardActionType::AdsBonus});
  Ask(RequestRaidRewardActionNetworkMessage{RaidRewardActionType::CollectReward});
  EXPECT_EQ(Owned().GetItemAmount(ItemType::Wood), 14);
}

TEST_F(Raids, RewardEvenAfterTheGameWasClosed) {
  Load(Content.Map.Id, RaidState::Completed);
  EXPECT_EQ(Owned().GetItemAmount(ItemType::Wood), 7);
  EXPECT_EQ(State(), RaidState::Finished);
  Load(Content.Map.Id, RaidState::Collected);
  EXPECT_EQ(Owned().GetItemAmount(ItemType::Wood), 0);
}

TEST_F(Raids, AreLostWithTheHeroUnlessHeIsRevived) {
  Load("raid", RaidState::InProgress);
  int revivals = 0;
  Told += Game->Server.Events.Subscribe<RequestHeroRespawnEvent>([&](const auto&) { ++revivals; });
  const auto fall = [this] {
    Game->Server.Events.Publish(HeroDeathEvent{});
    Step();
    EXPECT_EQ(State(), RaidState::Failed);
  };
  fall();
  Ask(RequestRaidFailActionNetworkMessage{RaidFailActionType::CurrencyRevive});
  EXPECT_EQ(State(), RaidState::Failed);
  Owned().AddItem(ItemType::HardCurrency, 20);
  AskTwice(RequestRaidFailActionNetworkMessage{RaidFailActionType::CurrencyRevive});
  EXPECT_EQ(State(), RaidState::InProgress);
  EXPECT_EQ(Owned().GetItemAmount(ItemType::HardCurrency), 10);
  EXPECT_EQ(revivals, 1);
  fall();
  Ask(RequestRaidFailActionNetworkMessage{RaidFailActionType::Exit});
  EXPECT_EQ(State(), RaidState::Finished);
  EXPECT_THAT(Journeys, ElementsAre(Content.Map.Id));
}

TEST_F(Raids, StayWonWhenTheHeroFallsWithTheLastMonster) {
  for (const int updatesBetween : {0, 2}) {
    SCOPED_TRACE(updatesBetween);
    Load("raid", RaidState::InProgress);
    int revivals = 0;
    Told += Game->Server.Events.Subscribe<RequestHeroRespawnEvent>([&](const auto&) { ++revivals; });
    Game->Server.Events.Publish(HeroDeathEvent{});
    for (int i = 0; i < updatesBetween; ++i) Step();
    KillAll();
    EXPECT_EQ(State(), RaidState::Completed);
    Game->Server.Events.Publish(HeroDeathEvent{});
    Step();
    Ask(RequestRaidFailActionNetworkMessage{RaidFailActionType::AdsRevive});
    EXPECT_EQ(State(), RaidState::Completed);
    EXPECT_EQ(revivals, 0);
    // The player has seen him fall.
    Game->Server.World.Enable<C_CanRespawn>(Game->Server.Find("HeroEntity"));
    Step();
    EXPECT_GT(revivals, 0);
  }
}

TEST_F(Raids, AreWonWhenTheGameEndedWithTheLastMonster) {
  Content.Config.MapConfigs.back()->MapProperties.MapBehaviorModifiers = {
      MapBehaviorModifierType::WithoutRespawnMonsters};
  Load("raid", RaidState::InProgress, -1, MonsterState::WasDead);
  EXPECT_EQ(State(), RaidState::Completed);
}

TEST_F(Raids, LeaveNothingToTheNextOne) {
  Load(Content.Map.Id, RaidState::Failed, -1, MonsterState::Spawned, true);
  Engine::World& world = Game->Server.World;
  const Engine::Entity raids = world.SingleEntity<C_RaidTag>();
  EXPECT_FALSE(world.IsEnabled<C_RaidRevived>(raids));
  EXPECT_EQ(world.At<C_RaidBonuses>(raids).HasHpBonus, AdsRewardGettingType::No);
  EXPECT_FALSE(world.Has<C_RaidLevelLocator>(raids));
}

TEST_F(Raids, OpenWithTheirTokenAndGetFuelEachDay) {
  Load(Content.Map.Id, RaidState::None);
  Owned().RemoveItem(ItemType::Fuel, 2);
  Step();
  EXPECT_EQ(Owned().GetItemAmount(ItemType::Fuel), 1);
  EXPECT_FALSE(Game->Server.World.Single<C_RaidsFeatureData>().IsEnabled);
  Owned().AddDataItem(ItemType::Token, TokenRegistry::GetIntToken("raids"));
  Step(24 * 3600);
  Step();
  EXPECT_EQ(Owned().GetItemAmount(ItemType::Fuel), 3);
  EXPECT_TRUE(Game->Server.World.Single<C_RaidsFeatureData>().IsEnabled);
}

TEST_F(Raids, GetFuelOnTheNextDayWhereverThePlayerFlies) {
  Load(Content.Map.Id, RaidState::None);
  // At noon in Greenwich, so that both flights cross midnight.
  for (const double hours : {13, -11}) {
    Game->Clock.SetZoneOffset(Engine::TimeSpan::FromHours(hours));
    Owned().RemoveItem(ItemType::Fuel, 2);
    Step();
    EXPECT_EQ(Owned().GetItemAmount(ItemType::Fuel), 1);
    Step(24 * 3600);
    Step();
    EXPECT_EQ(Owned().GetItemAmount(ItemType::Fuel), 3);
  }
}

}  // namespace
}  // namespace Varnholt::Server
