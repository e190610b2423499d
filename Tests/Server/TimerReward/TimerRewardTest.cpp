#include "App/Server/TimerReward/TimerReward.h"

#include <gtest/gtest.h>

#include "App/Common/Components/Features.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Messages/RewardMessages.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Tests/Common/TestGame.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

TEST(TimerReward, ComesAgainAndAgainAndOnlyOnceEachTime) {
  SmallContent content;
  content.Config.PeriodicEventsConfig.TimerRewardConfig = {
      .EnableToken = "gifts",
      .Rewards = {{ItemType::Wood, 1}, {ItemType::Wood, 10}, {ItemType::Wood, 100}},
      .TimeInHours = 2};
  TestGame game(content);
  ServerTransactionManager transactions;
  game.Server.Services.Add(transactions);
  game.Step();
  transactions.SetWorld(game.Server.World);
  AddTimerReward(game.Server.World);
  Inventory& hero = game.Server.HeroInventory();
  const auto claimTwice = [&] {
    for (int i = 0; i < 2; ++i) game.SendToServer(TimerRewardClaimRequestNetworkMessage{});
    game.Settle();
    transactions.ApplyTransactions();
    return hero.GetItemAmount(ItemType::Wood);
  };

  EXPECT_EQ(claimTwice(), 0) << "without its token there is none";
  hero.AddDataItem(ItemType::Token, TokenRegistry::GetIntToken("gifts"));
  game.Step();
  EXPECT_EQ(claimTwice(), 1);
  game.Step(2 * 3600 - 10);
  EXPECT_EQ(claimTwice(), 1);
  for (const int owned : {11, 111, 112}) {
    game.Step(2 * 3600);
    EXPECT_EQ(claimTwice(), owned);
  }
}

}  // namespace
}  // namespace Varnholt::Server
