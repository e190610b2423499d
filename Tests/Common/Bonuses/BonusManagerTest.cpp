#include "App/Common/Bonuses/BonusManager.h"

#include <gmock/gmock.h>

#include "App/Common/Bonuses/BonusSystems.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Tools.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/GameConfig.h"
#include "Configs/Gears/GearType.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// The hero with a sword and an axe among a tree, a rock that holds keys, a monster and a chest.
class Bonuses : public testing::Test {
 protected:
  Bonuses() {
    ServicesOf(World).Add(Registry);
    AddGroups<CleanupGroup>(World);
    AddBonusSystems(World);
    Manager.SetWorld(World);
    Registry.RegisterEntity(World, Hero, EntityRegistry::HeroEntityId);
    World.Add<C_HeroTag>(Hero);
    World.Add<CS_Bonuses>(Hero);
    World.Add<C_BonusesCleanupTag>(Hero);
    World.Add<C_HeroInteractionHandlersContainer>(Hero);
    World.Add<C_DepositPostProcessors>(World.Create("Restoring"));
    World.Add<C_Duration>(DoubleGather);
    World.Add<C_DoubleGatherFeature>(DoubleGather);
    AddValues<C_MaxHP, C_MoveSpeed, C_MoveAnimationSpeed, C_GatherDistance, C_EvasionChance>(Hero);
    AddTool(Sword, ToolType::Sword);
    AddTool(Axe, ToolType::Axe);
    AddDeposit(Tree, WoodType);
    AddDeposit(KeyRock, KeyType);
    World.Add<C_MonsterTag>(Monster);
    AddValues<C_LootMultiplier, C_RespawnTime, C_InteractionSpeed, C_AttentionRange>(Monster);
    World.Add<C_ChestTag>(Chest);
    World.Add<C_ResourcePurchasing>(Chest);
    World.Add<C_RewardAmount>(Chest)->Base = 20;
  }

  template <class... T>
  void AddValues(Engine::Entity entity) {
    (World.Add<T>(entity), ...);
    World.Add<C_CalculatableValueDirtyTag>(entity);
  }
  void AddTool(Engine::Entity tool, ToolType type) {
    World.Add<C_ToolTag>(tool);
    World.Add<C_ToolType>(tool, {type});
    AddValues<C_ToolDamage, C_InteractionSpeed>(tool);
  }
  void AddDeposit(Engine::Entity deposit, const ResourceDepositTypeConfig& type) {
    World.Add<C_ResourceDepositTag>(deposit);
    World.Add<C_ResourceDepositTypeConfig>(deposit, {&type});
    World.Add<C_ResourceAmountBonusCount>(deposit);
    AddValues<C_MaxResourceAmount, C_LootMultiplier, C_RespawnTime>(deposit);
  }
  Engine::Entity Give(BonusType type, float value, std::shared_ptr<IBonusAdditionalData> data = nullptr) {
    return Manager.AddBonusToEntity(Hero, {.BonusType = type,
                                           .BonusFeatureType = BonusFeatureType::Skin,
                                           .BonusValue = value,
                                           .ProducerEntityId = 7,
                                           .BonusAdditionalData = std::move(data)});
  }
  template <class T>
  auto Modifiers(Engine::Entity entity) {
    const T& value = World.At<T>(entity);
    auto all = value.BaseModifier;
    all.insert(all.end(), value.PercentModifier.begin(), value.PercentModifier.end());
    return all;
  }

  Engine::Clock Clock;
  Engine::World World{"World", Clock};
  EntityRegistry Registry;
  BonusManager Manager;
  ResourceDepositTypeConfig WoodType{.ToolType = ToolType::Axe, .ResourceType = ItemType::Wood};
  ResourceDepositTypeConfig KeyType{.ToolType = ToolType::Pickaxe, .ResourceType = ItemType::MineKey};
  Engine::Entity Hero = World.Create("Hero"), Sword = World.Create("Sword"), Axe = World.Create("Axe"),
                 Tree = World.Create("Tree"), KeyRock = World.Create("KeyRock"),
                 Monster = World.Create("Monster"), Chest = World.Create("Chest"),
                 DoubleGather = World.Create("DoubleGather");
};

TEST_F(Bonuses, EachKindIsFoundAndLeavesNothingBehind) {
  const auto gear = std::make_shared<GearBonusAdditionalData>();
  const auto wood = std::make_shared<ResourceBonusAdditionalData>();
  wood->ItemType = ItemType::Wood;
  const Engine::Subscription complaints =
      Engine::Log::Listen([](const Engine::LogEntry& entry) { ADD_FAILURE() << entry.Text; });
  for (const Engine::EnumNames::Member& kind : Engine::NamesOf<BonusType>().Members()) {
    const auto type = static_cast<BonusType>(kind.Value);
    if (type == BonusType::None) continue;
    Give(type, 1.5f, type == BonusType::ResourceGather ? std::shared_ptr<IBonusAdditionalData>(wood) : gear);
    EXPECT_TRUE(Manager.IsFeaturedBonusActivated(BonusFeatureType::Skin, type, Hero));
    Manager.RemoveBonus(BonusFeatureType::Skin, type, Hero);
    EXPECT_FALSE(Manager.IsFeaturedBonusActivated(BonusFeatureType::Skin, type));
  }
  EXPECT_THAT(Modifiers<C_MaxResourceAmount>(Tree), testing::IsEmpty());
  EXPECT_EQ(World.At<C_ResourceAmountBonusCount>(Tree).Count, 0);
  EXPECT_TRUE(World.At<C_HeroInteractionHandlersContainer>(Hero).HeroGatherPostProcessorTypesList.empty());
  EXPECT_FALSE(World.Has<C_HealthRegenerationTag>(Hero));
}

TEST_F(Bonuses, PercentagesComeFromFactorsAndRoundToEven) {
  Give(BonusType::SwordDamage, 1.125f);
  Give(BonusType::SwordDamage, 1.1f);
  Give(BonusType::MaxHP_Absolute, 2.5f);
  Give(BonusType::MoveSpeed, 0.75f);
  EXPECT_THAT(Modifiers<C_ToolDamage>(Sword), testing::ElementsAre(12, 10));
  EXPECT_THAT(Modifiers<C_ToolDamage>(Axe), testing::IsEmpty());
  EXPECT_THAT(Modifiers<C_MaxHP>(Hero), testing::ElementsAre(2));
  EXPECT_THAT(Modifiers<C_MoveAnimationSpeed>(Hero), testing::ElementsAre(-25));
  EXPECT_TRUE(World.IsEnabled<C_CalculatableValueDirtyTag>(Sword));
}

TEST_F(Bonuses, LargerDepositsGiveNoMoreKeysUnlessTheyAreMeant) {
  Give(BonusType::AllDepositsMaxResourceAmount, 1.5f);
  EXPECT_EQ(World.At<C_ResourceAmountBonusCount>(Tree).Count, 1);
  EXPECT_EQ(World.At<C_ResourceAmountBonusCount>(KeyRock).Count, 0);
  auto keys = std::make_shared<ResourceBonusAdditionalData>();
  keys->ItemType = ItemType::MineKey;
  Give(BonusType::ResourceGather, 2, keys);
  EXPECT_THAT(Modifiers<C_MaxResourceAmount>(KeyRock), testing::ElementsAre(100));
  EXPECT_EQ(World.At<C_ResourceAmountBonusCount>(Tree).Count, 1);
}

TEST_F(Bonuses, AChestPromisesItsNewRewardAtOnce) {
  Give(BonusType::AdvertisingChestResourceGather, 1.5f);
  EXPECT_EQ(World.At<C_ResourcePurchasing>(Chest).PurchaseByAds.Amount, 30);
  Manager.RemoveAllBonusesFromProducer(7);
  EXPECT_EQ(World.At<C_ResourcePurchasing>(Chest).PurchaseByHardCurrency.Amount, 20);
  // One outfit more would be another outfit, because the amount is the outfit's id.
  World.At<C_ResourcePurchasing>(Chest).PurchaseByAds = {ItemType::Skin, 2};
  Give(BonusType::AdvertisingChestResourceGather, 2);
  EXPECT_EQ(World.At<C_ResourcePurchasing>(Chest).PurchaseByAds.Amount, 2);
}

TEST_F(Bonuses, TheEarlierGearWorksAgainWhenTheLaterOneIsTakenOff) {
  const auto gear = std::make_shared<GearBonusAdditionalData>();
  gear->GearType = GearType::Gum;
  const C_HeroInteractionHandlersContainer& swing = World.At<C_HeroInteractionHandlersContainer>(Hero);
  const Engine::Entity first = Give(BonusType::HeroDeadlyAttack, 0.15f, gear);
  const Engine::Entity second = Give(BonusType::HeroDeadlyAttack, 0.5f, gear);
  EXPECT_EQ(swing.DeathBonus.Percent, 50);
  Manager.RemoveBonus(second);
  EXPECT_EQ(swing.DeathBonus.Percent, 16);
  EXPECT_EQ(swing.DeathBonus.GearType, GearType::Gum);
  EXPECT_EQ(swing.PrioritizedListOfHeroAttackTypes.SortedTypes().size(), 1u);
  Manager.RemoveBonus(first);
  EXPECT_TRUE(swing.PrioritizedListOfHeroAttackTypes.SortedTypes().empty());

  // The hero leaves a place that heals, and has bought the same for his raid.
  Give(BonusType::HPRegeneration, 1);
  Manager.RemoveBonus(Give(BonusType::HPRegeneration, 1));
  EXPECT_TRUE(World.Has<C_HealthRegenerationTag>(Hero));
}

TEST_F(Bonuses, OwnersAndBonusesLetGoOfEachOther) {
  const Engine::Entity first = Give(BonusType::SwordDamage, 2), second = Give(BonusType::SwordDamage, 2);
  Manager.RemoveBonus(BonusFeatureType::Skin, BonusType::SwordDamage, Hero);
  EXPECT_THAT(Modifiers<C_ToolDamage>(Sword), testing::ElementsAre(100));
  World.Update();
  ASSERT_EQ(World.At<CS_Bonuses>(Hero).size(), 1u);
  EXPECT_EQ(World.At<CS_Bonuses>(Hero)[0].Bonus, second);
  EXPECT_FALSE(World.Has<C_ParentId>(first));

  World.Destroy(Hero);
  World.Update();
  EXPECT_FALSE(World.IsAlive(second));
  EXPECT_FALSE(World.Has<CS_Bonuses>(Hero));
}

TEST_F(Bonuses, ATierTakesThePlaceOfTheLast) {
  GameConfig config;
  config.BonusesConfig.TieredBonuses[TieredBonusType::TimeRiftHP] = {
      .BonusConfig = {.BonusType = BonusType::MaxHP_Absolute}, .TieredConfig = {{1, 5}, {2, 9}}};
  FillableConfigsProvider noConfigsFromAfar;
  ConfigManager configs;
  configs.Init(config, noConfigsFromAfar);
  ServicesOf(World).Add(configs);
  const auto healthAt = [&](int tier) {
    Manager.ChangeTier(TieredBonusType::TimeRiftHP, tier, BonusFeatureType::TimeRift, 7);
    return Modifiers<C_MaxHP>(Hero);
  };
  EXPECT_THAT(healthAt(1), testing::ElementsAre(5));
  EXPECT_THAT(healthAt(2), testing::ElementsAre(9));
  // A tier that does not exist takes nothing away.
  EXPECT_THAT(healthAt(3), testing::ElementsAre(9));
  EXPECT_THAT(healthAt(0), testing::IsEmpty());
}

TEST_F(Bonuses, OnlyTheFeatureItselfMakesDoubleGatheringActive) {
  const bool& isActive = World.At<C_DoubleGatherFeature>(DoubleGather).IsActive;
  const Engine::Entity outfit = Give(BonusType::GatherRewardMultiplier, 1.5f);
  EXPECT_FALSE(isActive);
  Manager.AddBonusToEntity(Hero, {.BonusType = BonusType::GatherRewardMultiplier,
                                  .BonusFeatureType = BonusFeatureType::DoubleGather,
                                  .BonusValue = 2});
  Manager.RemoveBonus(outfit);
  EXPECT_TRUE(isActive);
  EXPECT_THAT(Modifiers<C_LootMultiplier>(Tree), testing::ElementsAre(100));
}

TEST_F(Bonuses, WhoCannotHaveOneGetsNone) {
  EXPECT_FALSE(Manager.AddBonusToEntity(Monster, {.BonusType = BonusType::MoveSpeed}));
  Manager.Reset();
  EXPECT_FALSE(Give(BonusType::MoveSpeed, 2));
  EXPECT_FALSE(Manager.IsFeaturedBonusActivated(BonusFeatureType::Skin, BonusType::MoveSpeed));
}

}  // namespace
}  // namespace Varnholt::Common
