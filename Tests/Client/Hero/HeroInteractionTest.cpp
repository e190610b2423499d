#include <gtest/gtest.h>

#include "App/Adapter/LocalNetworkAdapter.h"
#include "App/Client/Deposits/DepositRestore.h"
#include "App/Client/Hero/HeroAttack.h"
#include "App/Client/Hero/HeroGather.h"
#include "App/Client/Hero/IHeroInteractionEffects.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Tools.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Messages/UnitMessages.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Core/Random.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// Writes down what the player would see.
struct RecordedEffects final : IHeroInteractionEffects {
  std::vector<std::string> Seen;

  void ShowShielded(Engine::Entity) override { Seen.push_back("shield"); }
  void ShowDamage(Engine::Entity, int damage) override { Seen.push_back(fmt::format("-{}", damage)); }
  void ShowKilledByGear(Engine::Entity, GearType gear) override {
    Seen.push_back(fmt::format("killed by {}", Engine::EnumName(gear)));
  }
  void ShowToolTooWeak(Engine::Entity, ToolType, int level) override {
    Seen.push_back(fmt::format("needs {}", level));
  }
  void PlayDepositHit(Engine::Entity) override {}
  void ShowGathered(Engine::Entity, const ItemAmount& item, std::optional<GearType> gear) override {
    Seen.push_back(
        fmt::format("{}{}", item.ToString(), gear ? fmt::format(" by {}", Engine::EnumName(*gear)) : ""));
  }
  void ShowHeroDamage(const glm::vec3&, int damage) override { Seen.push_back(fmt::format("-{}", damage)); }
  void PlayImpacts(SoundType, const std::vector<Engine::Entity>& struck) override { Struck = struck; }

  std::vector<Engine::Entity> Struck;
};

struct HeroInteraction : testing::Test {
  Engine::Clock Clock;
  Engine::World World{"Client", Clock};
  Engine::Random Chance;
  ClientMessageDispatcher Client;
  ServerMessageDispatcher Server;
  LocalNetworkAdapter Adapter{Client, Server};
  RecordedEffects Effects;
  ResourceDepositTypeConfig Type{.ResourceType = ItemType::Wood, .MaxHealth = 10};
  C_HeroInteractionHandlersContainer* Rules = nullptr;
  Engine::Entity Tool;

  HeroInteraction() {
    DiContext& services = ServicesOf(World);
    services.Add(Chance);
    services.Add<IClientAdapter>(Adapter);
    services.Add<IHeroInteractionEffects>(Effects);
    Rules = World.Add<C_HeroInteractionHandlersContainer>(World.Create("Hero"));
    Rules->PrioritizedListOfHeroAttackTypes.AddTypeWithPriority(HeroAttackHandlerType::Default, 0);
    Rules->PrioritizedListOfHeroAttackTypes.AddTypeWithPriority(HeroAttackHandlerType::FullShield, 500);
    Rules->PrioritizedListOfHeroGatherTypes.AddTypeWithPriority(HeroGatherHandlerType::Default, 0);
    Tool = World.Create("Tool");
    World.Add<C_ToolType>(Tool, {ToolType::Axe});
    World.Add<C_Level>(Tool, {1});
    SetDamage(3);
  }

  void SetDamage(int damage) { World.Add<C_ToolDamage>(Tool)->Value = damage; }

  Engine::Entity Monster(float health) {
    const Engine::Entity monster = World.Create("Monster");
    World.Add<C_EntityId>(monster);
    World.Add<C_HealthPoints>(monster, {health});
    return monster;
  }

  Engine::Entity Deposit(int amount) {
    const Engine::Entity deposit = World.Create("Deposit");
    World.Add<C_EntityId>(deposit);
    World.Add<C_ResourceDepositTag>(deposit);
    World.Add<C_Transform>(deposit);
    World.Add<CS_Collider>(deposit);
    World.Add<C_HealthPoints>(deposit, {static_cast<float>(Type.MaxHealth)});
    World.Add<C_ResourceDepositTypeConfig>(deposit, {&Type});
    World.Add<C_ResourceDepositTypeConfigStruct>(
        deposit, {.ColliderDataRadius = 0.5f, .MaxHealth = 10, .RespawnTime = 60});
    World.Add<C_ResourceDepositPartialDamage>(deposit);
    World.Add<C_ResourceDepositRemainingResourceAmount>(deposit, {amount});
    World.Add<C_ResourceDepositLastInteractionTime>(deposit);
    World.Enable<C_ResourceDepositLastInteractionTime>(deposit, false);
    World.Add<C_MaxResourceAmount>(deposit)->Value = amount;
    World.Add<C_LootMultiplier>(deposit)->Value = 1;
    World.Add<C_GoldDepositTag>(deposit);
    World.Enable<C_GoldDepositTag>(deposit, false);
    World.Add<C_CalculatableValueDirtyTag>(deposit);
    return deposit;
  }

  std::vector<std::string> Seen() { return std::exchange(Effects.Seen, {}); }
  using Texts = std::vector<std::string>;
};

TEST_F(HeroInteraction, EachMonsterMeetsTheFirstRuleThatFits) {
  float dealt = 0;
  const Engine::Subscription listener = Server.Subscribe<UnitDamageNetworkMessage>(
      [&](const Borrowed<UnitDamageNetworkMessage>& message) { dealt += message->Value; });
  const Engine::Entity strong = Monster(20), weak = Monster(5), shielded = Monster(5);
  World.Add<C_Shield>(shielded);
  Rules->HeroAttackPreProcessorTypesList = {HeroAttackPreProcessorType::DoubleDamage,
                                            HeroAttackPreProcessorType::DoubleDamage};
  Rules->DoubleDamage.Percent = 100;
  AttackMonsters(World, Tool, {strong, shielded, weak});
  Server.Dispatch();
  EXPECT_EQ(Seen(), (Texts{"-12", "shield", "-12"}));
  EXPECT_EQ(dealt, 24);
  EXPECT_EQ(Effects.Struck, (std::vector<Engine::Entity>{strong, weak}));
  EXPECT_EQ(World.At<C_HealthPoints>(strong).HealthPoints, 8);
  EXPECT_EQ(World.At<C_HealthPoints>(weak).HealthPoints, 0);

  Rules->PrioritizedListOfHeroAttackTypes.AddTypeWithPriority(HeroAttackHandlerType::DeathBonus, 10);
  Rules->DeathBonus = {100, GearType::RitualKnife};
  AttackMonsters(World, Tool, {strong, shielded});
  EXPECT_EQ(Seen(), (Texts{"killed by RitualKnife", "shield"}));
  EXPECT_EQ(World.At<C_HealthPoints>(strong).HealthPoints, 0);
}

TEST_F(HeroInteraction, DepositsGiveTheirYieldBlowByBlow) {
  int received = 0;
  const Engine::Subscription listener = Server.Subscribe<TransactionRequestNetworkMessage>(
      [&](const Borrowed<TransactionRequestNetworkMessage>& message) {
        received += message->ItemAmount.Amount;
      });
  const Engine::Entity tree = Deposit(5);
  for (int blow = 0; blow < 5; ++blow) GatherDeposits(World, Tool, {tree});
  Server.Dispatch();
  EXPECT_EQ(Seen(), (Texts{"Wood - 1", "Wood - 2", "Wood - 1", "Wood - 1"}));
  EXPECT_EQ(received, 5);
  EXPECT_FALSE(World.IsEnabled<CS_Collider>(tree));
  EXPECT_TRUE(World.IsEnabled<C_ResourceDepositLastInteractionTime>(tree));
}

TEST_F(HeroInteraction, ADepositNeverGivesMoreThanItHas) {
  const Engine::Entity tree = Deposit(5);
  World.At<C_ResourceDepositRemainingResourceAmount>(tree).Amount = 1;
  SetDamage(8);
  GatherDeposits(World, Tool, {tree});
  EXPECT_EQ(Seen(), Texts{"Wood - 1"});
  EXPECT_EQ(World.At<C_ResourceDepositRemainingResourceAmount>(tree).Amount, 0);
}

TEST_F(HeroInteraction, GearHelpsToGather) {
  const Engine::Entity tree = Deposit(3);
  World.At<C_LootMultiplier>(tree).Value = 1.5f;
  Rules->HeroGatherPostProcessorTypesList = {HeroGatherPostProcessorType::DoubleGatherPerPunch,
                                             HeroGatherPostProcessorType::InstantDepositRespawn};
  Rules->DoubleGatherPerPunch = {100, GearType::Gum};
  Rules->InstantDepositRespawn = {100, GearType::EarthsSoil};
  SetDamage(10);
  GatherDeposits(World, Tool, {tree});
  EXPECT_EQ(Seen(), Texts{"Wood - 10 by EarthsSoil"});
  const Engine::DateTime lastTime = World.At<C_ResourceDepositLastInteractionTime>(tree).LastTime;
  EXPECT_GT((Clock.Now() - lastTime).Seconds(), 60);

  Rules->HeroGatherPostProcessorTypesList.clear();
  Rules->PrioritizedListOfHeroGatherTypes.AddTypeWithPriority(HeroGatherHandlerType::InstantGather, 10);
  Rules->InstantGather = {100, GearType::SuperMagnet};
  SetDamage(1);
  const Engine::Entity once = Deposit(4);
  World.Add<C_NonRecoverableResourceDepositTag>(once);
  GatherDeposits(World, Tool, {once, Deposit(4)});
  EXPECT_EQ(Seen(), Texts{"Wood - 4 by SuperMagnet"});
  EXPECT_EQ(World.At<C_HealthPoints>(once).HealthPoints, 10);
}

TEST_F(HeroInteraction, AWeakToolOnlyTellsWhatIsNeeded) {
  Type.MinToolLevel = 2;
  const Engine::Entity tree = Deposit(3);
  GatherDeposits(World, Tool, {tree});
  EXPECT_EQ(Seen(), Texts{"needs 2"});
  EXPECT_EQ(World.At<C_HealthPoints>(tree).HealthPoints, 10);
}

TEST_F(HeroInteraction, DepositsGrowBackOnceTheHeroHasStepped) {
  C_DepositPostProcessors& rules = *World.Add<C_DepositPostProcessors>(World.Create("Rules"));
  rules.PostProcessors.AddTypeWithPriority(DepositRestorePostProcessorType::GoldDeposit, 10);
  rules.PostProcessors.AddTypeWithPriority(DepositRestorePostProcessorType::GoldDefault, 0);
  rules.GoldIncreaseInPercent = 300;
  rules.GoldPercent = 101;  // a roll of 100 would fail at 100
  const Engine::Entity tree = Deposit(3);
  SetDamage(10);
  GatherDeposits(World, Tool, {tree});
  EXPECT_FALSE(DepositRestore(World, tree, 0.5f, {1, 0, 0}));
  EXPECT_EQ(World.At<C_HealthPoints>(tree).HealthPoints, 0);
  for (int times = 0; times < 2; ++times) {
    EXPECT_TRUE(DepositRestore(World, tree, 0.5f, {1.1f, 0, 0}));
    EXPECT_TRUE(World.IsEnabled<C_GoldDepositTag>(tree));
    EXPECT_EQ(World.At<C_MaxResourceAmount>(tree).PercentModifier, std::vector<int>{300});
  }
  EXPECT_EQ(World.At<C_ResourceDepositRemainingResourceAmount>(tree).Amount, 3);
  EXPECT_TRUE(World.IsEnabled<CS_Collider>(tree));
}

}  // namespace
}  // namespace Varnholt::Client
