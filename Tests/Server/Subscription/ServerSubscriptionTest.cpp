#include "App/Server/Subscription/ServerSubscription.h"

#include <gmock/gmock.h>

#include "App/Common/Components/Features.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/SubscriptionMessages.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "App/Server/Skins/ServerSkins.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;
using testing::ElementsAre;

constexpr int Outfit = 6;

struct SubscriptionTest : testing::Test {
  SubscriptionTest() {
    Game.Server.Services.Add(_trades);
    Game.Step();
    _trades.SetWorld(Game.Server.World);
    AddSubscription(Game.Server.World);
    _answers = Game.Network.ClientDispatcher().Subscribe<SubscriptionDayRewardsCollectedNetworkMessage>(
        [this](const auto& message) { Paid.push_back(message->Days); });
  }

  // Days count from that on which the test begins. A subscription ends at the hour at which it was bought.
  struct Report {
    bool IsSubscribed = true;
    std::optional<int> Bought = 0;
    double LastDay = 6;
  };
  void Tell(const Report& report) {
    Ask(SubscriptionIAPDataNetworkMessage{
        .IsSubscribed = report.IsSubscribed,
        .SubscriptionPurchaseDate = report.Bought ? Day(*report.Bought) : Engine::DateTime(),
        .SubscriptionExpireDate = Day(report.LastDay)});
  }
  void CheckWithoutStore() { Ask(SubscriptionIAPDataNetworkMessage{.IsLocalCheck = true}); }
  void Collect() { Ask(RequestCollectSubscriptionDayRewardsNetworkMessage{}); }
  template <class T>
  void Ask(T request) {
    Game.SendToServer(std::move(request));
    for (int i = 0; i < 4; ++i) {
      Game.Step();
      _trades.ApplyTransactions();
    }
  }
  Engine::DateTime Day(double day) const { return _start.AddDays(day); }
  void GoTo(double day) { Game.Clock.SetUtc(_start.AddDays(day)); }

  bool IsActive() {
    Engine::World& world = Game.Server.World;
    return world.IsEnabled<C_SubscriptionActiveTag>(world.SingleEntity<C_SubscriptionTag>());
  }
  bool IsOutfitWorn() {
    const C_Skins& skins = Game.Server.World.Single<C_Skins>();
    const bool isOwned = std::ranges::count(skins.Ids, Outfit) == 1;
    EXPECT_EQ(isOwned, skins.SelectedId == Outfit);
    return isOwned;
  }
  int Coins() { return Game.Server.HeroInventory().GetItemAmount(ItemType::HardCurrency); }

  struct Club : SmallContent {
    Club() {
      Config.SkinsConfig.Configs = {{.Id = 0}, {.Id = Outfit, .ObtainMethod = ObtainType::Subscription}};
      Config.SubscriptionConfig = {.ProductId = "club",
                                   .StaticRewards = {Outfit},
                                   .DayRewards = {{ItemType::HardCurrency, 1}},
                                   .FirstTimeRewards = {{ItemType::HardCurrency, 100}}};
    }
  } Content;
  TestGame Game{Content};
  std::vector<int> Paid;

 private:
  Engine::DateTime _start = Game.Clock.UtcNow();
  ServerTransactionManager _trades;
  Engine::Subscription _answers;
};

TEST_F(SubscriptionTest, BringsWhatItPromisesAndTakesTheOutfitBack) {
  Tell({});
  EXPECT_TRUE(IsActive());
  EXPECT_TRUE(IsOutfitWorn());
  Game.SendToServer(RequestCollectSubscriptionDayRewardsNetworkMessage{});
  Collect();
  EXPECT_THAT(Paid, ElementsAre(1, 0)) << "asked twice at once";
  EXPECT_EQ(Coins(), 101);

  GoTo(3);
  Collect();
  GoTo(30);
  Tell({.IsSubscribed = false});
  EXPECT_FALSE(IsActive());
  EXPECT_FALSE(IsOutfitWorn());
  Collect();
  Collect();
  EXPECT_THAT(Paid, ElementsAre(1, 0, 3, 3, 0)) << "days up to the end wait for the player";

  Tell({.Bought = 30, .LastDay = 36});
  Collect();
  EXPECT_EQ(Coins(), 108) << "he is welcomed once";
  EXPECT_TRUE(IsOutfitWorn());
}

TEST_F(SubscriptionTest, MultipliesOnlyWhatIsCounted) {
  AddSkins(Game.Server.World);
  Content.Config.SkinsConfig.Configs.push_back({.Id = 2, .InGamePriceUnlock = {ItemType::HardCurrency, 60}});
  Content.Config.SubscriptionConfig.FirstTimeRewards.clear();
  Content.Config.SubscriptionConfig.DayRewards = {{ItemType::Wood, 5}, {ItemType::Skin, 2}};
  Tell({});
  GoTo(2);
  Collect();
  EXPECT_EQ(Game.Server.HeroInventory().GetItemAmount(ItemType::Wood), 3 * 5);
  EXPECT_TRUE(IsSkinOwned(Game.Server.World, 2));
  EXPECT_EQ(Coins(), 2 * 60) << "instead of the second and the third";
}

TEST_F(SubscriptionTest, RunsToItsLastHourWhileTheStoreIsSilent) {
  CheckWithoutStore();
  EXPECT_FALSE(IsActive());
  Tell({});
  GoTo(6.9);
  CheckWithoutStore();
  EXPECT_TRUE(IsOutfitWorn());
  GoTo(7);
  CheckWithoutStore();
  EXPECT_FALSE(IsActive());
  // The subscription had been renewed.
  GoTo(8);
  Tell({.LastDay = 13});
  EXPECT_TRUE(IsOutfitWorn());
  Collect();
  EXPECT_THAT(Paid, ElementsAre(9));
}

TEST_F(SubscriptionTest, PaysForNoDayThatWasNotBought) {
  GoTo(2);
  Tell({.Bought = {}});
  Collect();
  EXPECT_THAT(Paid, ElementsAre(1)) << "nobody knows since when";
  GoTo(-5);
  Collect();
  EXPECT_THAT(Paid, ElementsAre(1, 0)) << "the clock was set back";
  GoTo(3);
  Collect();
  EXPECT_THAT(Paid, ElementsAre(1, 0, 1));
}

TEST_F(SubscriptionTest, OwesTheSameAfterAGap) {
  Tell({});
  GoTo(20);
  Tell({.IsSubscribed = false});
  Tell({.Bought = 20, .LastDay = 26});
  Collect();
  EXPECT_THAT(Paid, ElementsAre(8)) << "the seven of the first, and today";
}

TEST_F(SubscriptionTest, OwesTheSameAfterFlights) {
  // The reported times are those of the zone where the player is: 17 hours further west, 9 further east ...
  for (const double lastDay : {6.0, 6 - 17 / 24.0, 6 + 9 / 24.0, 6.0, 13 - 9 / 24.0, 20 + 9 / 24.0})
    Tell({.LastDay = lastDay});
  GoTo(30);
  Tell({.IsSubscribed = false, .LastDay = 20 - 9 / 24.0});
  Collect();
  EXPECT_THAT(Paid, ElementsAre(21));
}

TEST_F(SubscriptionTest, PaysForTodayWhileTheStoreTellsNoEnd) {
  Tell({.LastDay = -0.5});
  Tell({});
  GoTo(7);
  Collect();
  Tell({.LastDay = 6.5});
  Collect();
  EXPECT_THAT(Paid, ElementsAre(7, 1));
}

TEST_F(SubscriptionTest, WelcomesAlsoThoseWhoseTimeIsOver) {
  GoTo(20);
  Tell({.IsSubscribed = false});
  EXPECT_FALSE(IsOutfitWorn());
  Collect();
  EXPECT_EQ(Coins(), 107);
}

}  // namespace
}  // namespace Varnholt::Server
