#include <gmock/gmock.h>

#include "App/Client/Analytics/ClientTrackAnalyticsManager.h"
#include "Engine/App/Application.h"
#include "Tests/Common/TestGame.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

TEST(ClientTrackAnalytics, TellsTheLevelsOfTheHeroUntilTheMapIsLeft) {
  Engine::Application application;
  ManagerFactory::Get<AnalyticsController>().Init({.BuildLogs = true});
  std::string log;
  const Engine::Subscription listening =
      Engine::Log::Listen([&](const Engine::LogEntry& entry) { log += entry.Text + "\n"; });
  SmallContent content;
  TestGame game(content);
  game.Step();
  ClientTrackAnalyticsManager tracking;
  tracking.SetWorld(game.Client.World);
  game.Client.HeroInventory().SetItemAmount(ItemType::Wood, 3);
  EXPECT_THAT(log, testing::Not(testing::HasSubstr("LVL")));
  game.Client.HeroInventory().SetItemAmount(ItemType::HeroLevel, 2);
  EXPECT_THAT(log, testing::HasSubstr("LVL2"));
  tracking.Reset();
  game.Client.HeroInventory().SetItemAmount(ItemType::HeroLevel, 3);
  EXPECT_THAT(log, testing::Not(testing::HasSubstr("LVL3")));
  ManagerFactory::Instance().Clear();
}

}  // namespace
}  // namespace Varnholt::Client
