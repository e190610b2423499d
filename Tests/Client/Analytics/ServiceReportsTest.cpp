#include <gmock/gmock.h>

#include "App/Client/Statistics/LocalStatisticManager.h"
#include "Engine/App/Application.h"
#include "ThirdPartyIntegration/Analytics/AdsAnalytics.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/PlayAnalytics.h"
#include "ThirdPartyIntegration/Analytics/QuestAnalytics.h"
#include "ThirdPartyIntegration/Attribution/AttributionAdapter.h"
#include "ThirdPartyIntegration/SocialNetwork/SocialNetworkReports.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::SizeIs;

class ServiceReports : public testing::Test {
 protected:
  std::vector<std::string> Sent(const std::string& operation) {
    return _application.GetServiceCalls().Log()->Lines(operation);
  }

  Engine::Application _application;
  const LocalStatisticManager _statistics{};
  AnalyticsController _analytics;
};

TEST_F(ServiceReports, ReachTheAttributionWhereThereIsAToken) {
  const AttributionSettings settings = {
      .AppToken = "app", .EventTokens = {{"CompleteQuest", "c0mplt"}, {"LVL7", "lvl007"}}};
  _analytics.Init({.SendEvents = true});
  _analytics.Add(std::make_unique<AttributionAdapter>(settings, _statistics));
  EXPECT_THAT(Sent("Attribution.Start"), ElementsAre(HasSubstr("app")));

  _analytics.SendEvent(StartQuestEventParamContainer{.QuestIdx = 100'012, .QuestName = "Bridge"});
  _analytics.SendEvent(HexUnlockedEventParamContainer{.HexId = "0_1"});
  _analytics.SendEvent(CompleteQuestEventParamContainer{.QuestIdx = 100'012, .QuestName = "Bridge"});
  _analytics.SendEvent(HeroLevelParamContainer{.HeroLevel = 7});
  EXPECT_THAT(Sent("Attribution.SendEvent"),
              ElementsAre(AllOf(HasSubstr("c0mplt"), HasSubstr(R"("level_name":"Bridge")"),
                                HasSubstr(R"("max_level":"100012")"), HasSubstr(R"("level_result":"win")")),
                          AllOf(HasSubstr("lvl007"), HasSubstr(R"("session_id":"0")"))));
}

TEST_F(ServiceReports, TellWhatAdsBring) {
  _analytics.Init({.SendEvents = true, .AdPlatform = "island-ads"});
  _analytics.Add(std::make_unique<AttributionAdapter>(AttributionSettings{}, _statistics));
  _analytics.SendEvent(AdsRevenueEventParamContainer{.Revenue = 0.0125, .AdFormat = "Rewarded"});
  const auto money = HasSubstr(R"("usDollars":0.0125)");
  EXPECT_THAT(Sent("Attribution.SendAdRevenue"), ElementsAre(money));
  EXPECT_THAT(Sent("BackEndAnalytics.SendAdImpression"), ElementsAre(AllOf(money, HasSubstr("island-ads"))));
}

TEST_F(ServiceReports, TellTheSocialNetworkOfEachVisit) {
  const auto visits = [this] {
    for (int i = 0; i < 30; ++i) _application.RunFrame(0.1);
    return Sent("SocialNetwork.SendActivation").size();
  };
  using Kind = Engine::ServiceEnding::Kind;
  _application.GetServiceCalls().Set("SocialNetwork.Start", {.How = Kind::Failure, .Text = "no answer"});
  SocialNetworkReports reports;
  reports.Init(_application);
  EXPECT_EQ(visits(), 0u);
  _application.GetServiceCalls().Set("SocialNetwork.Start", {});
  for (const size_t expected : {1u, 2u}) {
    _application.SetPaused(true);
    _application.SetPaused(false);
    EXPECT_EQ(visits(), expected);
  }
  EXPECT_THAT(Sent("SocialNetwork.Start"), SizeIs(2));
}

}  // namespace
}  // namespace Varnholt::Client
