#include "App/Client/Deposits/DepositRules.h"

#include <gmock/gmock.h>

#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "App/Common/Values/RecalculateValues.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using testing::ElementsAre;
using testing::Pair;

struct DepositRules : testing::Test {
  void Begin() {
    Game.Client.Services.Add(Pause);
    Game.Step();
    AddDepositRules(World);
    AddSystems<PostLogicGroup, S_RecalculateBonusedValueComponentsSystem>(World);
    Game.Step();
    for (auto [deposit, config] : World.Query<const C_ResourceDepositConfig>()) {
      if (config.Config->Id == 1) Tree = deposit;
    }
  }
  void UseUp() {
    World.At<C_HealthPoints>(Tree).HealthPoints = 0;
    World.Enable<C_ResourceDepositLastInteractionTime>(Tree);
    World.At<C_ResourceDepositLastInteractionTime>(Tree).LastTime = Game.Clock.UtcNow();
  }
  float Health() { return World.At<C_HealthPoints>(Tree).HealthPoints; }
  void PlaceHero(const glm::vec3& place) { Game.Client.At<C_Transform>("HeroEntity").Position = place; }

  SmallContent Content;
  PauseStatusManager Pause;
  TestGame Game{Content};
  Engine::World& World = Game.Client.World;
  Engine::Entity Tree;
};

TEST_F(DepositRules, GrowBackAfterTheirTimeOnceTheHeroIsOutOfTheWay) {
  Begin();
  UseUp();
  Game.Step(9.9);
  EXPECT_EQ(Health(), 0);
  PlaceHero(World.At<C_Transform>(Tree).Position);
  Game.Step(0.1);
  EXPECT_EQ(Health(), 0);
  PlaceHero({-3, 0, 0});
  Game.Step();
  EXPECT_EQ(Health(), 3);
}

TEST_F(DepositRules, GrowBackInTimeWhereverThePlayerFlies) {
  Begin();
  for (const double hours : {-10, 10}) {
    UseUp();
    Game.Clock.SetZoneOffset(Engine::TimeSpan::FromHours(hours));
    Game.Step(9.9);
    EXPECT_EQ(Health(), 0);
    Game.Step(0.1);
    EXPECT_EQ(Health(), 3);
  }
}

TEST_F(DepositRules, DoNotGrowWhileTheGameRests) {
  Begin();
  UseUp();
  for (int i = 0; i < 2; ++i) {
    Pause.PauseGame();
    Game.Step(60);
    Pause.UnPauseGame();
  }
  Game.Step(9.9);
  EXPECT_EQ(Health(), 0);
  Game.Step(0.1);
  EXPECT_EQ(Health(), 3);
}

TEST_F(DepositRules, BringBackOnRequestWhatNeverGrowsBackByItself) {
  Content.Config.GameObjectConfigs.ResourceDeposits[0].NonRecoverable = true;
  Begin();
  UseUp();
  Game.Step(1000);
  EXPECT_EQ(Health(), 0);
  EXPECT_FALSE(World.Has<C_ActiveObjectTag>(Tree));
  World.Add<C_DepositRestoreRequest>(Tree);
  float saved = 0;
  const Engine::Subscription told =
      Game.Network.ServerDispatcher().Subscribe<DepositHealthPointChangedNetworkMessage>(
          [&](const auto& message) { saved = message->HealthPoints; });
  Game.Step();
  EXPECT_EQ(Health(), 3);
  Game.Step();
  EXPECT_EQ(saved, 3);
  EXPECT_TRUE(World.Has<C_ActiveObjectTag>(Tree));
  EXPECT_FALSE(World.IsEnabled<C_DepositRestoreRequest>(Tree));
}

TEST_F(DepositRules, HoldMoreFromTheStartWithTheBonusThatTheHeroBrings) {
  Game.Save.Bonuses = {
      {.BonusType = BonusType::AllDepositsMaxResourceAmount, .Value = 2, .ParentEntityId = 1}};
  Content.Config.GameObjectConfigs.ResourceDeposits[1].NonRecoverable = true;
  ResourceDepositConfig rock = Content.Map.ResourceDeposits[1];
  Content.Map.ResourceDeposits.resize(1);
  // Rocks that never grow back, as saves know them: whole, used without the bonus, used with it, and used
  // before saves told how much the whole was.
  struct Saved {
    float Health;
    int Left, Whole;
  };
  for (const Saved& saved : std::vector<Saved>{{6, 3, 3}, {4, 2, 3}, {4, 5, 6}, {4, 2, 0}}) {
    ++rock.Id;
    Content.Map.ResourceDeposits.push_back(rock);
    NonRecoverableDepositSerializable& record = Game.Save.GameWorld.NonRecoverableDepositsById[rock.Id];
    record.Hp = saved.Health;
    record.RemainingResourceAmount = saved.Left;
    record.MaxResourceAmount = saved.Whole;
  }
  Begin();
  std::map<int, int> left;
  for (auto [deposit, config, amount] :
       World.Query<const C_ResourceDepositConfig, const C_ResourceDepositRemainingResourceAmount>())
    left[config.Config->Id] = amount.Amount;
  EXPECT_THAT(left, ElementsAre(Pair(1, 6), Pair(3, 6), Pair(4, 4), Pair(5, 5), Pair(6, 2)));
}

TEST_F(DepositRules, KeepTheShareThatIsLeftWhenABonusChangesTheWhole) {
  Begin();
  World.At<C_ResourceDepositRemainingResourceAmount>(Tree).Amount = 2;
  C_MaxResourceAmount& maximum = World.At<C_MaxResourceAmount>(Tree);
  maximum.PercentModifier = {100};
  maximum.IsNeedRecalculate = true;
  World.Enable<C_CalculatableValueDirtyTag>(Tree);
  Game.Step();
  EXPECT_EQ(World.At<C_ResourceDepositRemainingResourceAmount>(Tree).Amount, 4);
}

}  // namespace
}  // namespace Varnholt::Client
