#include "App/Client/LoadingScreen/LoadingAnalyticsManager.h"

#include <gmock/gmock.h>

#include "App/Client/Statistics/LocalStatisticManager.h"
#include "Engine/App/Application.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"

namespace Varnholt::Client {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::SizeIs;

class LoadingAnalytics : public testing::Test {
 protected:
  LoadingAnalytics() {
    _analytics.Init({.SendEvents = true});
    Loading.Init(Screen, _statistics, _analytics);
  }
  std::vector<std::string> Events() {
    return Application.GetServiceCalls().Log()->Lines("ProductAnalytics.SendEvent");
  }

  Engine::Application Application;

 private:
  Common::AnalyticsController _analytics;
  LocalStatisticManager _statistics;

 protected:
  LoadingScreenManager Screen;
  LoadingAnalyticsManager Loading;
};

TEST_F(LoadingAnalytics, TellHowLongEachStepAndAllTogetherTook) {
  Screen.Started.Publish(LoadingType::MapTransition);
  Application.RunFrame(2);
  Loading.SendAnalyticsEvent("Loading_BuildMapState");
  Application.RunFrame(1);
  Screen.Started.Publish(LoadingType::RestartAfterFailedLoading);
  Application.RunFrame(1);
  Screen.Ended.Publish();
  const auto event = [](const char* name, const char* duration) {
    return AllOf(HasSubstr(name), HasSubstr(std::string("\"LoadingDuration\":") + duration));
  };
  EXPECT_THAT(Events(),
              ElementsAre(event("LoadingScreenStarted", "0"), event("Loading_BuildMapState", "2000"),
                          event("LoadingScreenStarted", "1000"), event("LoadingScreenFinished", "4000")));
}

TEST_F(LoadingAnalytics, TellOnceThatThePlayerLeavesALoading) {
  Screen.Started.Publish(LoadingType::GameLaunch);
  Application.SetPaused(true);
  EXPECT_THAT(Events(), SizeIs(1)) << "A desktop tells when the game ends";
  Application.SetPaused(false);
  Application.Info().MayEndWhilePaused = true;
  Application.RunFrame(3);
  Application.SetPaused(true);
  Application.Quit();
  Application.RunFrame(1);
  EXPECT_THAT(Events(), ElementsAre(HasSubstr("LoadingScreenStarted"),
                                    AllOf(HasSubstr("LoadingScreenExit"), HasSubstr("\"Time\":3"))));
}

}  // namespace
}  // namespace Varnholt::Client
