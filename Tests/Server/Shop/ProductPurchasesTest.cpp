#include "App/Server/Shop/ProductPurchases.h"

#include <gmock/gmock.h>

#include "App/Common/Components/Features.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Shop/Offers.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "App/Server/Shop/CurrencyShops.h"
#include "App/Server/Shop/ProductGrants.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Shop/Products.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using enum ItemType;
using testing::ElementsAre;
using testing::IsEmpty;

struct ShopContent : SmallContent {
  ShopContent() {
    Config.DefaultIAPConfig.Products = {
        {.ProductId = "s.coins", .InternalId = "coins"},
        {.ProductId = "s.treasure", .InternalId = "treasure"},
        {.ProductId = "s.skips", .InternalId = "skips"},
        {.ProductId = "s.crate", .InternalId = "crate"},
        {.ProductId = "s.ads", .InternalId = "no_ads", .Type = ProductType::NonConsumable},
        {.ProductId = "s.pass", .InternalId = std::string(GoldenPassProductId)},
        {.ProductId = "s.coat", .InternalId = "coat"},
        {.ProductId = "s.more", .InternalId = "coat and axe"},
        {.ProductId = "s.new", .InternalId = "of a newer game"}};
    ShopConfig& shop = Config.ShopConfig;
    shop.HardCurrencyShopBlockConfig.HardCurrencyPurchases = {
        {.IAPId = "ad", .HardCurrencyCount = 50, .IsAds = true},
        {.IAPId = "coins", .HardCurrencyCount = 15, .PurchasePercentBonus = 10},
        {.IAPId = "treasure", .HardCurrencyCount = 1000, .PurchasePercentBonus = 100}};
    shop.SkipitShopBlockConfig.Configs = {{.Id = "1", .SkipitCount = 1, .HardCurrencyPrice = 20},
                                          {.Id = "10", .IAPId = "skips", .SkipitCount = 10}};
    shop.StyleTokensShopBlockConfig.StyleTokenPurchaseConfigs = {
        {.Id = "ad", .Amount = 1, .IsAds = true},
        {.Id = "5", .Amount = 5, .InGamePrice = {HardCurrency, 30}}};
    shop.Offers = {
        {.InternalId = "crate", .Rewards = {{Wood, 200}, {Token, 0, "hat"}, {Gum, 1, "3"}, {Skin, 1}}},
        {.InternalId = "coat and axe", .Rewards = {{Skin, 2}, {Axe, 1}}}};
    Config.SkinsConfig.Configs = {{.Id = 0},
                                  {.Id = 1, .InGamePriceUnlock = {StyleToken, 20}},
                                  {.Id = 2, .IsRealPrice = true, .RealPriceProductId = "coat"}};
    shop.NoAdsOfferConfig = {.InternalId = "no_ads", .Rewards = {{Token, 0, "quiet"}}};
    ToolConfig& axe = *std::ranges::find(Config.ToolsConfig.Tools, ToolType::Axe, &ToolConfig::ToolType);
    axe.Tiers = {{}, {.ShopPrice = {HardCurrency, 30}}, {.ShopPrice = {HardCurrency, 70}}};
  }
};

struct ShopTest : testing::Test {
  ShopTest() {
    AddProductPurchases(Game.Server.World);
    AddCurrencyShops(Game.Server.World);
    Game.Server.Services.Add(Trades);
    Game.Step();
    Trades.SetWorld(Game.Server.World);
    _deliveries = Game.Network.ClientDispatcher().Subscribe<ProductDeliveredNetworkMessage>(
        [this](const auto& message) {
          Delivered.push_back(message->PaymentId + (message->IsNew ? "" : " again"));
        });
  }

  void Pay(const std::string& product, const std::string& payment) {
    Ask(RequestProductPurchaseNetworkMessage{product, payment});
  }
  template <class T>
  void Ask(T request) {
    Game.SendToServer(std::move(request));
    Game.Settle();
  }
  int Count(ItemType type) { return Game.Server.HeroInventory().GetItemAmount(type); }
  bool HasToken(const char* name) {
    return Game.Server.HeroInventory().HasDataItem(Token, TokenRegistry::GetIntToken(name));
  }

  ShopContent Content;
  TestGame Game{Content};
  ServerTransactionManager Trades;
  std::vector<std::string> Delivered;

 private:
  Engine::Subscription _deliveries;
};

TEST_F(ShopTest, APaymentCountsOnceAndIsAnsweredWhenItIsSafe) {
  Game.Storage.IsSecure = false;
  Pay("coins", "a");
  EXPECT_EQ(Count(HardCurrency), 17) << "the first one brings more";
  EXPECT_THAT(Delivered, IsEmpty()) << "the disk is full";
  Game.Storage.IsSecure = true;
  Game.Settle();
  EXPECT_THAT(Delivered, ElementsAre("a"));

  Pay("coins", "a");
  EXPECT_EQ(Count(HardCurrency), 17);
  Pay("coins", "b");
  EXPECT_EQ(Count(HardCurrency), 32);
  EXPECT_THAT(Delivered, ElementsAre("a", "a again", "b"));
  EXPECT_EQ(Game.Server.World.Single<C_Purchases>().Purchases.at("coins").BuyCount, 2);
}

TEST_F(ShopTest, WhatCouldNotBeGrantedDoesNotCount) {
  Game.Storage.Purchases.Purchases = {{.ProductId = "crate", .NeedApply = true}};
  Engine::World& world = Game.Server.World;
  const Engine::Entity hero = Game.Server.Find("HeroEntity");
  // Without an inventory, every grant fails.
  const C_Inventory inventory = world.At<C_Inventory>(hero);
  world.Remove<C_Inventory>(hero);
  Pay("no_ads", "a");
  Ask(RequestRestorePurchasesNetworkMessage{});
  EXPECT_THAT(Delivered, IsEmpty());

  world.Add<C_Inventory>(hero, inventory);
  Pay("no_ads", "a");
  Ask(RequestRestorePurchasesNetworkMessage{});
  EXPECT_TRUE(HasToken("quiet"));
  EXPECT_EQ(Count(Wood), 200);
  EXPECT_THAT(Delivered, ElementsAre("a"));
}

TEST_F(ShopTest, WhatNobodyKnowsStaysWithTheStore) {
  Pay("of a newer game", "a");
  Pay("of nobody", "b");
  EXPECT_THAT(Delivered, IsEmpty());
  EXPECT_THAT(Game.Server.World.Single<C_Purchases>().Purchases, IsEmpty());
}

TEST_F(ShopTest, AnOfferGivesAllItPromisesAlsoWhenItIsOver) {
  Pay("crate", "a");
  EXPECT_EQ(Count(Wood), 200);
  EXPECT_TRUE(HasToken("hat"));
  EXPECT_TRUE(Game.Server.HeroInventory().HasItemAmount({Gum, 1, 3}));
  EXPECT_TRUE(Game.Server.World.IsEnabled<C_PurchasedOfferTag>(FindOffer(Game.Server.World, "crate")));
  EXPECT_TRUE(IsSkinOwned(Game.Server.World, 1));
  EXPECT_EQ(Count(StyleToken), 0);
  Game.Server.World.Destroy(FindOffer(Game.Server.World, "crate"));
  Pay("crate", "b");
  EXPECT_EQ(Count(Wood), 400);
  EXPECT_EQ(Count(StyleToken), 20) << "instead of a second outfit";
}

TEST_F(ShopTest, PurchasesOfAnotherDeviceAreGrantedOnce) {
  Game.Storage.Purchases.Purchases = {
      {.ProductId = "no_ads", .BuyCount = 1, .ProductType = ProductType::NonConsumable, .NeedApply = true}};
  Ask(RequestRestorePurchasesNetworkMessage{});
  EXPECT_TRUE(HasToken("quiet"));
  Game.Server.HeroInventory().RemoveDataItems(Token);
  Ask(RequestRestorePurchasesNetworkMessage{});
  Pay("no_ads", "a");
  EXPECT_FALSE(HasToken("quiet")) << "it is not sold twice";
  EXPECT_THAT(Delivered, ElementsAre("a again"));
}

TEST_F(ShopTest, PaymentsOfAnotherSaveAreGrantedOnce) {
  Game.Storage.Purchases.Purchases = {
      {.ProductId = "coins", .Owed = {"a", "b"}},
      {.ProductId = "no_ads", .Owed = {"c"}, .ProductType = ProductType::NonConsumable}};
  Pay("coins", "x");
  EXPECT_EQ(Count(HardCurrency), 17);
  EXPECT_TRUE(Game.Server.World.Single<C_Purchases>().Purchases.at("no_ads").IsOwed())
      << "the list is written over what has come into the save";
  // The store may name one of the owed payments as well.
  Game.SendToServer(RequestProductPurchaseNetworkMessage{"coins", "b"});
  for (int i = 0; i < 2; ++i) Ask(RequestRestorePurchasesNetworkMessage{});
  EXPECT_EQ(Count(HardCurrency), 17 + 15 + 15);
  EXPECT_TRUE(HasToken("quiet"));
  for (const auto& [id, purchase] : Game.Server.World.Single<C_Purchases>().Purchases)
    EXPECT_FALSE(purchase.IsOwed()) << id;
  Pay("coins", "a");
  EXPECT_THAT(Delivered, ElementsAre("x", "b again", "a again"))
      << "the player has heard of them where he paid";
}

TEST_F(ShopTest, ThePaymentThatWasSoldWithABonusBringsIt) {
  Game.Storage.Purchases.Purchases = {{.ProductId = "coins", .Owed = {"a"}},
                                      {.ProductId = "treasure", .Owed = {"b", "c"}, .WithBonus = {"c"}}};
  for (int i = 0; i < 2; ++i) Ask(RequestRestorePurchasesNetworkMessage{});
  EXPECT_EQ(Count(HardCurrency), 15 + 1000 + 2000) << "as in the save where he bought them";
  // The player's parents have agreed at last, to what the shop had offered him.
  for (int i = 0; i < 2; ++i) Ask(RequestProductPurchaseNetworkMessage{"treasure", "d", true});
  EXPECT_EQ(Count(HardCurrency), 3015 + 2000);
  Pay("treasure", "e");
  EXPECT_EQ(Count(HardCurrency), 5015 + 1000);
  EXPECT_THAT(Game.Server.World.Single<C_Purchases>().Purchases.at("treasure").WithBonus,
              ElementsAre("c", "d"));
}

// Each of these payments was the first one of its save.
TEST_F(ShopTest, FewJourneysBringTheirBonus) {
  Engine::World& world = Game.Server.World;
  const Engine::Entity hero = Game.Server.Find("HeroEntity");
  const C_Inventory inventory = world.At<C_Inventory>(hero);
  const auto merge = [&](std::vector<std::string> payments) {
    Game.Storage.Purchases.Purchases = {{.ProductId = "coins", .Owed = payments, .WithBonus = payments}};
    for (int i = 0; i < 2; ++i) Ask(RequestRestorePurchasesNetworkMessage{});
  };
  merge({"a", "b"});
  merge({"c"});
  // Without an inventory, every grant fails.
  world.Remove<C_Inventory>(hero);
  merge({"d", "e", "f"});
  world.Add<C_Inventory>(hero, inventory);
  merge({"d", "e", "f"});
  // This one was paid when its own journey was over.
  for (int i = 0; i < 2; ++i) Ask(RequestProductPurchaseNetworkMessage{"coins", "g", true});
  EXPECT_EQ(Count(HardCurrency), 5 * 17 + 2 * 15);
  EXPECT_THAT(world.Single<C_Purchases>().Purchases.at("coins").WithBonus,
              ElementsAre("a", "b", "c", "d", "e"));
}

TEST_F(ShopTest, ASecondGoldenPassWaitsForTheNextDays) {
  const std::string pass(GoldenPassProductId);
  C_DailyRewardCurrentCycle& cycle = Game.Server.World.Single<C_DailyRewardCurrentCycle>();
  Pay(pass, "a");
  Pay(pass, "b");
  EXPECT_THAT(Delivered, ElementsAre("a"));
  EXPECT_TRUE(std::exchange(cycle.CurrentCyclePurchased, false));
  Pay(pass, "b");
  EXPECT_TRUE(cycle.CurrentCyclePurchased);
  EXPECT_THAT(Delivered, ElementsAre("a", "b"));
}

// It came from elsewhere while the store was asked.
TEST_F(ShopTest, WhatThePlayerHasDoesNotTakeHisMoney) {
  Pay("coat", "a");
  Pay("coat", "b");
  Pay("coat and axe", "c");
  Pay("coat and axe", "d");
  EXPECT_THAT(Delivered, ElementsAre("a", "c"));
  EXPECT_EQ(Game.Server.HeroInventory().GetLastObtainedItemTier(Axe), 1);
  EXPECT_THAT(Game.Server.World.Single<C_Skins>().Ids, testing::Contains(2).Times(1));
}

TEST_F(ShopTest, PacksAreSoldForAdsAndItems) {
  Ask(HardCurrencyAdsPurchaseCompleteNetworkMessage{"ad"});
  Ask(HardCurrencyAdsPurchaseCompleteNetworkMessage{"coins"});  // costs money
  EXPECT_EQ(Count(HardCurrency), 50);
  EXPECT_EQ(Game.Server.World.Single<C_HardCurrencyShopData>().LastAdsViewTime.Date(),
            Game.Clock.UtcNow().Date());
  EXPECT_FALSE(Game.Server.World.Single<C_HardCurrencyShopData>().IsFirstNonAdsPurchaseComplete);

  Ask(SkipitPurchaseRequestNetworkMessage{"10"});  // costs money, too
  Ask(SkipitPurchaseRequestNetworkMessage{"1"});
  EXPECT_EQ(Count(Skipit), 1);
  EXPECT_EQ(Count(HardCurrency), 30);
  Ask(ShopStyleTokensRequestPurchaseNetworkMessage{"5"});
  Ask(ShopStyleTokensRequestPurchaseNetworkMessage{"5"});  // nothing left
  Ask(ShopStyleTokensRequestPurchaseNetworkMessage{"ad"});
  EXPECT_EQ(Count(StyleToken), 6);
  EXPECT_EQ(Count(HardCurrency), 0);
}

TEST_F(ShopTest, ABetterToolIsPaidOnce) {
  Game.Server.HeroInventory().AddItem(HardCurrency, 100);
  Ask(ToolUpgradePurchaseRequestNetworkMessage{{Axe, 3}});  // there is no such axe
  for (int i = 0; i < 2; ++i) Game.SendToServer(ToolUpgradePurchaseRequestNetworkMessage{{Axe, 1}});
  Game.Settle();
  EXPECT_EQ(Game.Server.HeroInventory().GetLastObtainedItemTier(Axe), 1);
  EXPECT_EQ(Count(HardCurrency), 70);
}

TEST(ProductGrants, AProductIsOneThing) {
  ShopContent content;
  content.Config.ShopConfig.Offers.front().InternalId = "coins";
  EXPECT_THROW(ProductGrants{content.Config}, std::logic_error);
}

}  // namespace
}  // namespace Varnholt::Server
