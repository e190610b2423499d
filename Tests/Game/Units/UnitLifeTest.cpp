#include <gmock/gmock.h>

#include "App/Client/Statistics/ClientStatisticsManager.h"
#include "App/Client/Units/UnitLife.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Events/UnitEvents.h"
#include "App/Common/Messages/UnitMessages.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "App/Server/Units/UnitHealth.h"
#include "App/Server/Units/UnitRespawn.h"
#include "Configs/Bonuses/BonusType.h"
#include "Tests/Common/FullMap.h"
#include "Tests/Common/TestGame.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;

// One monster that has 10 health, leaves 3 wood, later 1, and needs 30 seconds to come back.
class UnitLife : public testing::Test {
 protected:
  UnitLife() {
    MonsterTypeConfig& type = Content.Config.UnitsTypeConfigs.Monsters[0];
    type.RespawnCooldown = 30;
    type.Loot = {{ItemType::Wood, 3}};
    type.AlternativeLoot = {{ItemType::Wood, 1}};
    Content.Config.RespawnConfig.RespawnPrice = {ItemType::HardCurrency, 5};
    Content.Config.RespawnConfig.RespawnBonus.BonusType = BonusType::MoveSpeed;
    Content.Config.RespawnConfig.RespawnBonus.BonusTime = 1;
  }

  void Begin() {
    Game.emplace(Content);
    Game->Server.Services.Add(Transactions);
    Game->Server.Services.Add(Pause);
    Game->Client.Services.Add(Vibration);
    Game->Client.Services.Add(Statistics);
    Game->Client.Services.Add(Analytics);
    Server::AddUnitHealth(Game->Server.World);
    Server::AddUnitRespawn(Game->Server.World);
    Client::AddUnitLife(Game->Client.World);
    Game->Step();
    Transactions.SetWorld(Game->Server.World);
    Statistics.SetWorld(Game->Client.World);
    for (TestWorld* side : {&Game->Server, &Game->Client}) {
      side->At<C_RespawnTime>(Monster).Value = 30;
      side->At<C_LootMultiplier>(Monster).Value = 1.5f;
    }
  }

  // Waits until both sides have heard of everything.
  void Wait(double seconds = 0) {
    Game->Step(seconds);
    for (int i = 0; i < 3; ++i) Game->Step(0);
    Transactions.ApplyTransactions();
  }
  void Strike(const char* unit, float damage) {
    Game->SendToServer(UnitDamageNetworkMessage{
        .TargetEntityId = Game->Server.At<C_EntityId>(unit).EntityId, .SourceEntityId = 0, .Value = damage});
    Wait();
  }
  bool Lives(const char* unit) {
    const bool isAlive = Game->Server.World.IsEnabled<C_IsAlive>(Game->Server.Find(unit));
    EXPECT_EQ(Game->Client.World.IsEnabled<C_IsAlive>(Game->Client.Find(unit)), isAlive);
    return isAlive;
  }
  // What its view says once the dead monster is out of sight.
  void Vanish() {
    Game->SendToServer(UnitSetCanRespawnNetworkMessage{Game->Server.At<C_EntityId>(Monster).EntityId, true});
    Wait();
  }
  int Wood() { return Game->Server.HeroInventory().GetItemAmount(ItemType::Wood); }

  static constexpr auto Monster = "Monster_MushroomMonster_0";
  static constexpr auto Hero = "HeroEntity";

  Server::ServerTransactionManager Transactions;
  PauseStatusManager Pause;
  Client::VibrationManager Vibration;
  Client::ClientStatisticsManager Statistics;
  AnalyticsController Analytics;
  FullMap Content;
  std::optional<TestGame> Game;
};

TEST_F(UnitLife, MonstersDieLeaveLootAndComeBackInTime) {
  Begin();
  Strike(Monster, 9);
  EXPECT_TRUE(Lives(Monster));
  Game->SendToServer(UnitDamageNetworkMessage{Game->Server.At<C_EntityId>(Monster).EntityId, 0, 1});
  Game->Step(0);
  EXPECT_EQ(Wood(), 5) << "Who leaves before he has seen the monster fall has its loot";
  Wait();
  EXPECT_FALSE(Lives(Monster));
  EXPECT_EQ(Wood(), 5);
  Strike(Monster, 5);
  EXPECT_EQ(Wood(), 5) << "The dead die no second death";

  Wait(31);
  EXPECT_FALSE(Lives(Monster)) << "The player still sees it fall";
  Begin();
  Strike(Monster, 10);
  Game->Client.World.Enable<C_TargetPosition>(Game->Client.Find(Monster));
  // It has fallen a little away from its place.
  glm::vec3& body = Game->Client.At<CS_Collider>(Monster).at(0).Collider.Transform.Position;
  const glm::vec3 home = body;
  body.x += 3;
  Vanish();
  Wait(20);
  Pause.PauseGame();
  Wait(1000);
  Pause.UnPauseGame();
  Wait(9);
  EXPECT_FALSE(Lives(Monster));
  Wait(1);
  EXPECT_TRUE(Lives(Monster));
  EXPECT_EQ(Game->Client.At<C_UnitState>(Monster).State, UnitState::Bodiless);
  EXPECT_FALSE(Game->Client.World.IsEnabled<C_TargetPosition>(Game->Client.Find(Monster)));
  EXPECT_EQ(Game->Client.At<C_HealthPoints>(Monster).HealthPoints, 10);
  EXPECT_EQ(body, home) << "Blows would pass through it";

  Strike(Monster, 10);
  EXPECT_EQ(Wood(), 7) << "Later deaths leave less";
}

// What the player is shown of the loot is what he has got.
TEST_F(UnitLife, MonstersLeaveNothingThatTheHeroHas) {
  Content.Config.UnitsTypeConfigs.Monsters[0].Loot = {{ItemType::Axe, 1},
                                                      {ItemType::Gum, 2, "4"},
                                                      {ItemType::Token, 0, "known"},
                                                      {ItemType::Token, 0, "new"}};
  Begin();
  Game->Server.HeroInventory().AddItem(ItemType::Axe, 2);
  Game->Server.HeroInventory().AddItem(ItemType::Token, TokenRegistry::GetIntToken("known"));
  std::vector<ItemAmount> loot;
  const Engine::Subscription seen = Game->Network.ClientDispatcher().Subscribe<UnitDeathNetworkMessage>(
      [&](const auto& death) { loot = death->Loot; });
  Strike(Monster, 10);
  EXPECT_THAT(loot, testing::ElementsAre(ItemAmount{ItemType::Gum, 3, 4},
                                         ItemAmount{ItemType::Token, TokenRegistry::GetIntToken("new")}));
  EXPECT_EQ(Game->Server.HeroInventory().GetLastObtainedItemTier(ItemType::Axe), 2);
}

TEST_F(UnitLife, HiddenMonstersWaitForTheirSceneAlsoWhereTheDeadStayDead) {
  for (const auto modifier :
       {MapBehaviorModifierType::None, MapBehaviorModifierType::WithoutRespawnMonsters}) {
    SCOPED_TRACE(Engine::EnumName(modifier));
    Content.Map.MapProperties.MapBehaviorModifiers = {modifier};
    Content.Map.Monsters[0].IsHidden = true;
    Begin();
    Wait(100);
    EXPECT_FALSE(Lives(Monster));
    Game->SendToServer(ChangeMonsterStateNetworkMessage{Game->Server.At<C_EntityId>(Monster).EntityId});
    Wait();
    EXPECT_TRUE(Lives(Monster));
    Strike(Monster, 10);
    Vanish();
    Wait(100);
    EXPECT_EQ(Lives(Monster), modifier == MapBehaviorModifierType::None);
  }
}

TEST_F(UnitLife, TheHerosHealthIsSavedOnlyWhenItChanges) {
  Content.Map.MapProperties.MapBehaviorModifiers = {MapBehaviorModifierType::HeroHealthRecoverOnlyWithBonus};
  Content.Config.HeroConfig.HealthRecoverySpeedPercent = 0.5f;
  Begin();
  const Engine::Entity hero = Game->Server.Find(Hero);
  const auto countSaves = [&] {
    const auto& saved = Game->Storage.Saved;
    return std::count(saved.begin(), saved.end(), hero);
  };
  Game->Server.World.Add<C_HealthRegenerationTag>(hero);
  Game->Storage.Saved.clear();
  Strike(Hero, 1);
  EXPECT_EQ(countSaves(), 1);
  for (int i = 0; i < 9; ++i) Wait(30);
  EXPECT_EQ(Game->Server.At<C_HealthPoints>(Hero).HealthPoints, Game->Server.At<C_MaxHP>(Hero).Value);
  EXPECT_EQ(countSaves(), 2);
  Strike(Hero, 1000);
  Game->SendToServer(RequestRespawnHeroNetworkMessage{RespawnType::Base});
  Wait();
  EXPECT_EQ(countSaves(), 4) << "He would begin the next game with the health of his fall";
}

TEST_F(UnitLife, TheHeroGetsUpForNothingOrForMoney) {
  Begin();
  const auto ask = [&](RespawnType way) {
    Game->SendToServer(RequestRespawnHeroNetworkMessage{way});
    Wait();
    return Game->Server.World.IsEnabled<C_IsAlive>(Game->Server.Find(Hero));
  };
  const auto isStronger = [&] {
    return Game->Server.BonusManager.IsFeaturedBonusActivated(BonusFeatureType::Respawn,
                                                              BonusType::MoveSpeed);
  };
  Strike(Hero, 1000);
  EXPECT_FALSE(Lives(Hero));
  EXPECT_EQ(Game->Client.At<C_Respawn>(Hero).RequestedState, RespawnState::DespawnJustStarted);
  EXPECT_FALSE(ask(RespawnType::HardCurrency)) << "He has no money";
  EXPECT_TRUE(ask(RespawnType::Base));
  EXPECT_FALSE(isStronger());
  EXPECT_EQ(Game->Client.At<C_Respawn>(Hero).RequestedState, RespawnState::SpawnJustStarted);

  Game->Server.HeroInventory().AddItem(ItemType::HardCurrency, 12);
  Strike(Hero, 1000);
  // Of two quick taps, one finds the hero alive, or about to be.
  Game->SendToServer(RequestRespawnHeroNetworkMessage{RespawnType::HardCurrency});
  EXPECT_TRUE(ask(RespawnType::HardCurrency));
  EXPECT_TRUE(isStronger());
  EXPECT_TRUE(ask(RespawnType::HardCurrency));
  EXPECT_EQ(Game->Server.HeroInventory().GetItemAmount(ItemType::HardCurrency), 7);
}

}  // namespace
}  // namespace Varnholt
