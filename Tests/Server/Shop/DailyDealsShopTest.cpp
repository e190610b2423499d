#include "App/Server/Shop/DailyDealsShop.h"

#include <gtest/gtest.h>

#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Engine/Core/Random.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using enum ItemType;

struct DealsContent : SmallContent {
  DealsContent() {
    Config.ShopConfig.ShopDailyDealsConfig = {.GeneratedPositions = 2,
                                              .DailyDealFreeItems = {{Gold, 5}},
                                              .RefreshPrice = {HardCurrency, 4},
                                              .AdsTimerInHours = 4};
  }
};

struct DailyDealsShop : testing::Test {
  DailyDealsShop() {
    // An evening in the west: in UTC the next day has begun.
    Game.Clock.SetZoneOffset(Engine::TimeSpan::FromHours(-8));
    Game.Clock.SetUtc(Engine::DateTime::FromDate(2025, 3, 2, 4));
    Game.Server.Services.Add(Trades);
    Game.Server.Services.Add(Chance);
    AddDailyDealsShop(Game.Server.World);
    Game.Step();
    Trades.SetWorld(Game.Server.World);
  }
  C_ShopDailyDeals& Deals() { return Game.Server.World.Single<C_ShopDailyDeals>(); }
  template <class T>
  void Ask(T request) {
    Game.SendToServer(std::move(request));
    Game.Settle();
  }
  int Count(ItemType type) { return Game.Server.HeroInventory().GetItemAmount(type); }

  DealsContent Content;
  TestGame Game{Content};
  ServerTransactionManager Trades;
  Engine::Random Chance;
};

TEST_F(DailyDealsShop, EachDealIsSoldOnce) {
  ASSERT_EQ(Deals().ItemContainers.size(), 3u);
  for (int i = 0; i < 2; ++i) Ask(ShopDailyDealsRequestPurchaseNetworkMessage{0});
  EXPECT_EQ(Count(Gold), 5);

  const DailyDealItemContainer deal = Deals().ItemContainers[1];
  Ask(ShopDailyDealsRequestPurchaseNetworkMessage{1});
  EXPECT_FALSE(Deals().ItemContainers[1].IsBought) << "the hero has no money";
  Game.Server.HeroInventory().AddItem(HardCurrency, deal.Price.Amount);
  Ask(ShopDailyDealsRequestPurchaseNetworkMessage{1});
  EXPECT_TRUE(Deals().ItemContainers[1].IsBought);
  EXPECT_EQ(Count(deal.Item.ItemType), deal.Item.Amount);
  EXPECT_EQ(Count(HardCurrency), 0);
  for (const int index : {-1, 3}) Ask(ShopDailyDealsRequestPurchaseNetworkMessage{index});
}

TEST_F(DailyDealsShop, NewDealsComeAtMidnightForAPriceAndForAds) {
  const auto takeGift = [this] { Ask(ShopDailyDealsRequestPurchaseNetworkMessage{0}); };
  takeGift();
  Ask(ShopDailyDealsAdsRefreshRequestNetworkMessage{});
  takeGift();
  EXPECT_EQ(Count(Gold), 10);
  Ask(ShopDailyDealsAdsRefreshRequestNetworkMessage{});  // too soon
  takeGift();
  EXPECT_EQ(Count(Gold), 10);

  const Engine::DateTime nextAd = Deals().AdsViewTime;
  Ask(ShopDailyDealsPaidRefreshRequestNetworkMessage{});  // no money
  Game.Server.HeroInventory().AddItem(HardCurrency, 5);
  Ask(ShopDailyDealsPaidRefreshRequestNetworkMessage{});
  takeGift();
  EXPECT_EQ(Count(Gold), 15);
  EXPECT_EQ(Count(HardCurrency), 1);
  EXPECT_EQ(Deals().AdsViewTime, nextAd);

  Game.Step(4 * 3600 + 1);
  takeGift();
  EXPECT_EQ(Count(Gold), 20);

  Game.Clock.SetUtc(Game.Clock.UtcNow().AddDays(-365));  // it had been a year ahead
  Game.Step();
  takeGift();
  EXPECT_EQ(Count(Gold), 25);
  EXPECT_EQ(Deals().RefreshTime, Game.Clock.Now().Date().AddDays(1));
}

}  // namespace
}  // namespace Varnholt::Server
