#include <gmock/gmock.h>

#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Client/Statistics/ClientStatisticsManager.h"
#include "App/Client/Statistics/FPSTrackerProviderManager.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Common/Components/Map.h"
#include "Configs/Maps/MapConfig.h"
#include "Engine/App/Application.h"
#include "Tests/TemporaryFolder.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using testing::HasSubstr;

struct StatisticsTest : testing::Test {
  StatisticsTest() { _saves.Init(_application.GetKeyValueStore()); }

  void Pass(double seconds, double frameTime) {
    for (int i = 0; i < seconds / frameTime; ++i) _application.RunFrame(frameTime);
  }

  Engine::TemporaryFolder _folder;
  Engine::Application _application{{.Data = _folder.Path()}};
  ClientSaveManager _saves;
};

TEST_F(StatisticsTest, CollectChangesForTheServer) {
  ClientStatisticsManager statistics;
  statistics.IncrementStatistic(StatisticType::TotalRewardedAds);
  Engine::World world("Test", _application.GetClock());
  const Engine::Entity container = world.Create("Statistics");
  *world.Add<CS_Statistic>(container) = {{StatisticType::TotalRewardedAds, 3}};
  std::vector<CS_StatisticChange>& changes = *world.Add<CS_StatisticChange>(container);

  statistics.SetWorld(world);
  statistics.IncrementStatistic(StatisticType::TotalRewardedAds);
  ASSERT_EQ(changes.size(), 1u);
  EXPECT_EQ(changes[0].Amount, 2);
  EXPECT_EQ(statistics.GetStatisticAmount(StatisticType::TotalRewardedAds), 3);
  statistics.ResetStatisticValue(StatisticType::TotalRewardedAds);
  statistics.ResetStatisticValue(StatisticType::PaymentCount);
  ASSERT_EQ(changes.size(), 1u);
  EXPECT_EQ(changes[0].Amount, -3);
}

TEST_F(StatisticsTest, CountSessionsAndTimeOverSeveralStarts) {
  MapConfig raid{.Id = "raid", .MapProperties = {.MapType = MapType::Raid}}, home{.Id = "home"};
  Engine::World world("Test", _application.GetClock());
  C_CurrentMapConfig& map = *world.Add<C_CurrentMapConfig>(world.Create("Map"), {&raid});
  {
    LocalStatisticManager first;
    first.Init(_saves);
    EXPECT_EQ(first.SessionId(), 0);
    first.SetWorld(world);
    first.WorldUpdate(30);
    Pass(10.05, 0.1);
    EXPECT_EQ(first.InGameTime(), 10);
    _application.SetPaused(true);
  }
  LocalStatisticManager second;
  second.Init(_saves);
  EXPECT_EQ(second.SessionId(), 1);
  second.SetWorld(world);
  EXPECT_EQ(second.RaidDuration(), 30);
  map.MapConfig = &home;
  second.SetWorld(world);
  second.WorldUpdate(5);
  map.MapConfig = &raid;
  second.SetWorld(world);
  EXPECT_EQ(second.RaidDuration(), 0);
}

TEST_F(StatisticsTest, ReportTheFrameRateOnceWhileTheGameIsInFront) {
  AnalyticsController analytics;
  analytics.Init({.SendEvents = true});
  const auto reports = [&] {
    return _application.GetServiceCalls().Log()->Lines("ProductAnalytics.SendEvent");
  };
  FPSTrackerProviderManager frameRate;
  frameRate.Initialize(_saves, analytics);
  Pass(10, 0.02);
  _application.SetFocused(false);
  Pass(60, 1);
  _application.SetFocused(true);
  EXPECT_TRUE(reports().empty());
  Pass(5.1, 0.1);
  ASSERT_EQ(reports().size(), 1u);
  EXPECT_THAT(reports().front(), HasSubstr("fps_15s"));
  EXPECT_THAT(reports().front(), HasSubstr("\"one percent\":10"));

  frameRate.Reset();
  Pass(30, 0.1);
  EXPECT_EQ(frameRate.AverageFPS(), -1);
  frameRate.Initialize(_saves, analytics);
  Pass(30.1, 0.1);
  ASSERT_EQ(reports().size(), 2u);
  EXPECT_THAT(reports().back(), HasSubstr("fps_30s"));
}

}  // namespace
}  // namespace Varnholt::Client
