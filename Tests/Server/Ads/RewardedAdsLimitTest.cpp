#include "App/Server/Ads/RewardedAdsLimit.h"

#include <gtest/gtest.h>

#include "App/Common/Components/Ads.h"
#include "App/Common/Messages/AdsMessages.h"
#include "Tests/Common/TestGame.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

TEST(RewardedAdsLimit, ComesBackAsAWholeSomeTimeAfterTheFirstAd) {
  SmallContent content;
  content.Config.AdsConfig = {.AdsLimit = 5, .AdsLimitUpdatePeriodInMinutes = 30};
  TestGame game(content);
  game.Step();
  AddRewardedAdsLimit(game.Server.World);
  const auto left = [&] { return game.Server.At<C_AdsCurrentLimit>("Ads").Limit; };

  // What counts is the first ad, not when the game began.
  game.Step(29 * 60);
  game.SendToServer(CurrentAdsLimitDecrementRequestNetworkMessage{});
  game.Settle();
  EXPECT_EQ(left(), 4);
  game.Step(29 * 60);
  game.SendToServer(CurrentAdsLimitDecrementRequestNetworkMessage{});
  game.Settle();
  EXPECT_EQ(left(), 3);
  EXPECT_EQ(game.Storage.Saved.back(), game.Server.Find("Ads"));
  game.Step(2 * 60);
  EXPECT_EQ(left(), 5);

  game.SendToServer(CurrentAdsLimitDecrementRequestNetworkMessage{});
  game.Settle();
  game.Clock.SetUtc(game.Clock.UtcNow().AddDays(-300));
  game.Step();
  EXPECT_EQ(left(), 4);
  game.Step(31 * 60);
  EXPECT_EQ(left(), 5) << "the clock was far ahead, and is right again";
}

}  // namespace
}  // namespace Varnholt::Server
