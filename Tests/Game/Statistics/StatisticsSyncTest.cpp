#include <gtest/gtest.h>

#include "App/Client/Statistics/ClientStatisticsManager.h"
#include "App/Client/Statistics/StatisticsSystems.h"
#include "App/Server/Statistics/StatisticsRules.h"
#include "Tests/Common/TestGame.h"

namespace Varnholt {
namespace {

using namespace Common;
using enum StatisticType;

TEST(StatisticsSync, AddsUpOnTheServerWhatTheClientCounts) {
  SmallContent content;
  TestGame game(content);
  game.Save.Statistics.Statistics = {{PaymentCount, 2}};
  Server::AddStatisticsSystems(game.Server.World);
  Client::AddStatisticsSystems(game.Client.World);
  Client::ClientStatisticsManager statistics;
  statistics.SetWorld(game.Client.World);
  game.Step();
  game.Storage.Saved.clear();
  std::vector<int> shown;
  const Engine::Subscription window = game.Changes.SubscribeWithoutInvoke<CS_Statistic>(
      game.Client.World.SingleEntity<CS_Statistic>(),
      [&] { shown.push_back(statistics.GetStatisticAmount(PaymentCount)); });

  statistics.IncrementStatistic(PaymentCount);
  statistics.IncrementStatistic(PaymentCount);
  statistics.IncrementStatistic(TotalRewardedAds);
  const auto play = [&] {
    for (int i = 0; i < 5; ++i) {
      game.Step();
      game.Changes.FireAppended();
    }
  };
  play();
  EXPECT_EQ(statistics.GetStatisticAmount(PaymentCount), 4);
  EXPECT_EQ(statistics.GetStatisticAmount(TotalRewardedAds), 1);
  EXPECT_EQ(game.Storage.Saved, std::vector{game.Server.World.SingleEntity<C_StatisticsContainerTag>()});

  statistics.ResetStatisticValue(PaymentCount);
  play();
  EXPECT_EQ(statistics.GetStatisticAmount(PaymentCount), 0);
  EXPECT_EQ(shown, (std::vector{4, 0}));
}

}  // namespace
}  // namespace Varnholt
