#include <gtest/gtest.h>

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
#include "App/Common/Values/RecalculateValues.h"
#include "Configs/Gears/GearType.h"
#include "Configs/Monsters/MonsterConfig.h"
#include "Configs/Monsters/MonsterType.h"
#include "Engine/Core/Random.h"
#include "Tests/Common/TestGame.h"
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

// The hero's axe, which takes 3 of 10 health from a tree.
struct HeroInteraction : testing::Test {
  SmallContent Content;
  ResourceDepositTypeConfig& TreeType = Content.Config.GameObjectConfigs.ResourceDeposits.front();
  TestGame Game{Content};
  Engine::World& World = Game.Client.World;
  Engine::Random Chance;
  RecordedEffects Effects;
  C_HeroInteractionHandlersContainer* Rules = nullptr;
  Engine::Entity Tool;

  HeroInteraction() {
    TreeType.MaxHealth = 10;
    TreeType.RespawnTime = 60;
    TreeType.ColliderData.Radius = 0.5f;
    for (const int id : {3, 4}) {
      Content.Map.ResourceDeposits.push_back(ResourceDepositConfig(Content.Map.ResourceDeposits.front()));
      Content.Map.ResourceDeposits.back().Id = id;
    }
    Content.Config.UnitsTypeConfigs.Monsters = {{.Type = MonsterType::MushroomMonster}};
    for (int id = 0; id < 3; ++id) Content.Map.Monsters.emplace_back().Id = id;
    Content.Map.CompleteTags();
    Game.Client.Services.Add(Chance);
    Game.Client.Services.Add<IHeroInteractionEffects>(Effects);
    AddSystems<PostLogicGroup, S_RecalculateBonusedValueComponentsSystem>(World);
    Game.Step();
    Rules = &World.Single<C_HeroInteractionHandlersContainer>();
    Tool = Game.Client.Find("AxeToolEntity");
    SetDamage(3);
  }

  void SetDamage(int damage) { World.At<C_ToolDamage>(Tool).Value = damage; }

  Engine::Entity Monster(int id, float health) {
    for (auto [monster, config, points] : World.Query<const C_MonsterConfig, C_HealthPoints>()) {
      if (config.Config->Id != id) continue;
      points.HealthPoints = health;
      return monster;
    }
    throw std::runtime_error("There is no such monster");
  }

  Engine::Entity Tree(int amount, int id = 1) {
    for (auto [tree, config, left, most] :
         World.Query<const C_ResourceDepositConfig, C_ResourceDepositRemainingResourceAmount,
                     C_MaxResourceAmount>()) {
      if (config.Config->Id != id) continue;
      left.Amount = most.Value = amount;
      return tree;
    }
    throw std::runtime_error("There is no such tree");
  }

  std::vector<std::string> Seen() { return std::exchange(Effects.Seen, {}); }
  // What the hero gets in the end.
  int Received = 0;
  Engine::Subscription Gifts = Game.Network.ServerDispatcher().Subscribe<TransactionRequestNetworkMessage>(
      [this](const auto& gift) { Received += gift->ItemAmount.Amount; });
  using Texts = std::vector<std::string>;
};

TEST_F(HeroInteraction, EachMonsterMeetsTheFirstRuleThatFits) {
  float dealt = 0;
  const Engine::Subscription listener = Game.Network.ServerDispatcher().Subscribe<UnitDamageNetworkMessage>(
      [&](const Borrowed<UnitDamageNetworkMessage>& message) { dealt += message->Value; });
  const Engine::Entity strong = Monster(0, 20), weak = Monster(1, 5), shielded = Monster(2, 5);
  World.Add<C_Shield>(shielded);
  Rules->HeroAttackPreProcessorTypesList = {HeroAttackPreProcessorType::DoubleDamage,
                                            HeroAttackPreProcessorType::DoubleDamage};
  Rules->DoubleDamage.Percent = 100;
  AttackMonsters(World, Tool, {strong, shielded, weak});
  Game.Step();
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
  const Engine::Entity tree = Tree(5);
  for (int blow = 0; blow < 5; ++blow) GatherDeposits(World, Tool, {tree});
  Game.Step();
  EXPECT_EQ(Seen(), (Texts{"Wood - 1", "Wood - 2", "Wood - 1", "Wood - 1"}));
  EXPECT_EQ(Received, 5);
  EXPECT_FALSE(World.IsEnabled<CS_Collider>(tree));
  EXPECT_TRUE(World.IsEnabled<C_ResourceDepositLastInteractionTime>(tree));
}

TEST_F(HeroInteraction, ADepositNeverGivesMoreThanItHas) {
  const Engine::Entity tree = Tree(5);
  World.At<C_ResourceDepositRemainingResourceAmount>(tree).Amount = 1;
  SetDamage(8);
  GatherDeposits(World, Tool, {tree});
  EXPECT_EQ(Seen(), Texts{"Wood - 1"});
  EXPECT_EQ(World.At<C_ResourceDepositRemainingResourceAmount>(tree).Amount, 0);
}

TEST_F(HeroInteraction, GearHelpsToGather) {
  Game.Clock.SetZoneOffset(Engine::TimeSpan::FromHours(5));
  const Engine::Entity tree = Tree(3);
  World.At<C_LootMultiplier>(tree).Value = 1.5f;
  Rules->HeroGatherPostProcessorTypesList = {HeroGatherPostProcessorType::DoubleGatherPerPunch,
                                             HeroGatherPostProcessorType::InstantDepositRespawn};
  Rules->DoubleGatherPerPunch = {100, GearType::Gum};
  Rules->InstantDepositRespawn = {100, GearType::EarthsSoil};
  SetDamage(10);
  GatherDeposits(World, Tool, {tree});
  Game.Step();
  EXPECT_EQ(Seen(), Texts{"Wood - 10 by EarthsSoil"});
  EXPECT_EQ(Received, 10);
  const Engine::DateTime lastTime = World.At<C_ResourceDepositLastInteractionTime>(tree).LastTime;
  EXPECT_GT((Game.Clock.UtcNow() - lastTime).Seconds(), 60);

  Rules->HeroGatherPostProcessorTypesList.clear();
  Rules->PrioritizedListOfHeroGatherTypes.AddTypeWithPriority(HeroGatherHandlerType::InstantGather, 10);
  Rules->InstantGather = {100, GearType::SuperMagnet};
  SetDamage(1);
  const Engine::Entity once = Tree(4, 3);
  World.Add<C_NonRecoverableResourceDepositTag>(once);
  GatherDeposits(World, Tool, {once, Tree(4, 4)});
  EXPECT_EQ(Seen(), Texts{"Wood - 4 by SuperMagnet"});
  EXPECT_EQ(World.At<C_HealthPoints>(once).HealthPoints, 10);
}

TEST_F(HeroInteraction, AWeakToolOnlyTellsOnceWhatIsNeeded) {
  TreeType.MinToolLevel = 2;
  const Engine::Entity tree = Tree(3);
  GatherDeposits(World, Tool, {tree, Tree(3, 3)});
  EXPECT_EQ(Seen(), Texts{"needs 2"});
  EXPECT_EQ(World.At<C_HealthPoints>(tree).HealthPoints, 10);
}

TEST_F(HeroInteraction, DepositsGrowBackOnceTheHeroHasStepped) {
  C_DepositPostProcessors& rules = World.Single<C_DepositPostProcessors>();
  rules.PostProcessors.AddTypeWithPriority(DepositRestorePostProcessorType::GoldDeposit, 10);
  rules.GoldIncreaseInPercent = 300;
  rules.GoldPercent = 100;
  // With his outfit, trees hold one more than without.
  const Engine::Entity tree = Tree(TreeType.MaxAmount + 1);
  SetDamage(10);
  GatherDeposits(World, Tool, {tree});
  const glm::vec3 place = World.At<C_Transform>(tree).Position;
  const glm::vec3 rim(0.5f + TreeType.ColliderData.Radius, 0, 0);
  EXPECT_FALSE(DepositRestore(World, tree, 0.5f, place + 0.99f * rim));
  EXPECT_EQ(World.At<C_HealthPoints>(tree).HealthPoints, 0);
  for (int times = 0; times < 2; ++times) {
    EXPECT_TRUE(DepositRestore(World, tree, 0.5f, place + rim));
    EXPECT_TRUE(World.IsEnabled<C_GoldDepositTag>(tree));
    EXPECT_EQ(World.At<C_MaxResourceAmount>(tree).PercentModifier, std::vector<int>{300});
  }
  EXPECT_EQ(World.At<C_ResourceDepositRemainingResourceAmount>(tree).Amount, TreeType.MaxAmount + 1);
  EXPECT_TRUE(World.IsEnabled<CS_Collider>(tree));

  rules.GoldPercent = 1;
  int golden = 0;
  for (int times = 0; times < 1000; ++times) {
    DepositRestore(World, tree, 0.5f, place + glm::vec3(2, 0, 0));
    golden += World.IsEnabled<C_GoldDepositTag>(tree);
  }
  EXPECT_GT(golden, 0);
}

}  // namespace
}  // namespace Varnholt::Client
