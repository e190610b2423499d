/*
 * Checks which resource a workbench or converter offers for sale, and how much of it, after one
 * world update. The fixture builds a world with a hero, a workbench and a converter whose
 * components point at configs held by the fixture, so a test changes a config or the hero's items,
 * updates the world and reads the entity's C_ResourcePurchasing. OfferWith does this for the
 * workbench. Offers are recomputed on World.Update(), so a change made after it is not seen until
 * the next one.
 */
#include <gtest/gtest.h>

#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Contracts/S_UpdatePurchasingResource.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// A workbench with two contracts, and a converter that makes planks.
class ResourcePurchases : public testing::Test {
 protected:
  ResourcePurchases() {
    Config.WorkbenchResourcePurchaseCoefficientsConfig.Coefficients = {1.5f};
    Config.CommonPrices.AdsSkipPrice = {ItemType::HardCurrency, 9};
    Configs.Init(Config, NoConfigsFromAfar);
    ServicesOf(World).Add(Configs);
    World.Root().Create<S_UpdatePurchasingResource>();
    World.Add<C_HeroTag>(Hero);
    Items = World.Add<C_Inventory>(Hero)->Inventory;
    World.Add<C_WorkbenchTag>(Workbench);
    World.Add<C_LockableShowState_Shown>(Workbench);
    World.Add<C_ResourcePurchasing>(Workbench);
    // Both contract slots point at the same Contract, so moving the current index to 1 changes the
    // position in the list but not the requirements.
    World.Add<C_Contracts>(Workbench, {{&Contract, &Contract}});
    World.Add<C_CurrentContract>(Workbench, {&Contract, 0});
    World.Add<C_ConverterTag>(Converter);
    // The converter is still appearing while the workbench is fully shown; offers are expected for
    // both states.
    World.Add<C_LockableShowState_Appearing>(Converter);
    World.Add<C_ResourcePurchasing>(Converter);
    World.Add<C_ConverterTypeConfig>(Converter, {&ConverterType});
  }

  // Sets the stock rather than adding to it, so calls in one test do not build on each other.
  ItemAmount OfferWith(int wood, int iron) {
    Items->SetItemAmount(ItemType::Wood, wood);
    Items->SetItemAmount(ItemType::Iron, iron);
    World.Update();
    return World.At<C_ResourcePurchasing>(Workbench).PurchaseByAds;
  }

  GameConfig Config;
  FillableConfigsProvider NoConfigsFromAfar;
  ConfigManager Configs;
  Engine::Clock Clock;
  Engine::World World{"World", Clock};
  ContractConfig Contract{.Requirements = {{ItemType::Wood, 10}, {ItemType::Iron, 5}}};
  ConverterTypeConfig ConverterType;
  std::shared_ptr<Inventory> Items;
  // World must be declared above these, since members are built in order of declaration and the
  // entities are created in it.
  Engine::Entity Hero = World.Create("Hero"), Workbench = World.Create("Workbench"),
                 Converter = World.Create("Converter");
};

// Scarcity is the owned share of a requirement, not the missing count. With 5 of 10 wood and 1 of
// 5 iron the shares are 50% and 20%, so iron is offered although more wood is missing; 5 * 1.5 =
// 7.5 becomes 8. At 2 and 1 both shares are 20%, and wood, listed first, wins with 10 * 1.5 = 15.
TEST_F(ResourcePurchases, AWorkbenchOffersWhatIsScarcest) {
  EXPECT_EQ(OfferWith(5, 1), (ItemAmount{ItemType::Iron, 8}));
  EXPECT_EQ(OfferWith(2, 1), (ItemAmount{ItemType::Wood, 15}));
  EXPECT_EQ(OfferWith(10, 5), (ItemAmount{ItemType::None, 0, 0}));
  // Contract 1 has no entry in the coefficient list, which holds one, so nothing is offered even
  // with an empty stock.
  World.At<C_CurrentContract>(Workbench).Idx = 1;
  EXPECT_EQ(OfferWith(0, 0), (ItemAmount{ItemType::None, 0, 0}));
  EXPECT_EQ(World.At<C_ResourcePurchasing>(Workbench).Price, (ItemAmount{ItemType::HardCurrency, 9}));
}

TEST_F(ResourcePurchases, NeitherLevelsNorNothingAreForSale) {
  // The config is changed after Init, and the 1920 below shows that the manager reads this object
  // and not a copy taken earlier.
  Config.WorkbenchResourcePurchaseCoefficientsConfig.Coefficients = {1.2f};
  Contract.Requirements = {{ItemType::HeroLevel, 9}, {ItemType::Wood, 1600}};
  // The missing hero level is passed over although its share is lower than that of wood. The float
  // 1.2f lies slightly above 1.2, so 1600 times it comes out just over 1920; plain rounding up
  // would give 1921.
  EXPECT_EQ(OfferWith(800, 0), (ItemAmount{ItemType::Wood, 1920}));
  EXPECT_EQ(OfferWith(1600, 0).ItemType, ItemType::None);
  Contract.Requirements[1].Amount = 5'000'000;
  EXPECT_EQ(OfferWith(800, 0).Amount, 6'000'000);
  ConverterType.Contract.Reward = {ItemType::Plank, 1};
  ConverterType.ResourcePurchasingConfig.DefaultResourceCountByAds = 3;
  Items->SetItemAmount(ItemType::HeroLevel, 1);
  World.Update();
  const auto& offer = World.At<C_ResourcePurchasing>(Converter);
  // The count for hard currency was left at its default, and the offer then names no item instead
  // of planks in an empty amount.
  EXPECT_EQ(offer.PurchaseByHardCurrency.ItemType, ItemType::None);
  EXPECT_EQ(offer.PurchaseByAds, (ItemAmount{ItemType::Plank, 3}));
}

// Level 1 adds nothing, each level above it adds 2: at level 4 that is 3 * 2 = 6, so 10 becomes 16
// and 3 becomes 9.
TEST_F(ResourcePurchases, AConverterOffersMoreWithEachLevel) {
  ConverterType.Contract.Reward = {ItemType::Plank, 1};
  ConverterType.ResourcePurchasingConfig = {
      .DefaultResourceCountByHardCurrency = 10, .DefaultResourceCountByAds = 3, .AdditionalCountPerLevel = 2};
  Items->SetItemAmount(ItemType::HeroLevel, 4);
  World.Update();
  EXPECT_EQ(World.At<C_ResourcePurchasing>(Converter).PurchaseByHardCurrency,
            (ItemAmount{ItemType::Plank, 16}));
  EXPECT_EQ(World.At<C_ResourcePurchasing>(Converter).PurchaseByAds, (ItemAmount{ItemType::Plank, 9}));
}

}  // namespace
}  // namespace Varnholt::Common
