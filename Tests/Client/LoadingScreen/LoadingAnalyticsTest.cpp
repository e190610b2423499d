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

TEST(LoadingAnalytics, TellHowLongEachStepAndAllTogetherTook) {
  Engine::Application application;
  Common::AnalyticsController analytics;
  analytics.Init({.SendEvents = true});
  LocalStatisticManager statistics;
  LoadingScreenManager screen;
  LoadingAnalyticsManager loading;
  loading.Init(screen, statistics, analytics);

  screen.Started.Publish(LoadingType::MapTransition);
  application.RunFrame(2);
  loading.SendAnalyticsEvent("Loading_BuildMapState");
  application.RunFrame(1);
  screen.Started.Publish(LoadingType::RestartAfterFailedLoading);
  application.RunFrame(1);
  screen.Ended.Publish();
  const auto event = [](const char* name, const char* duration) {
    return AllOf(HasSubstr(name), HasSubstr(std::string("\"LoadingDuration\":") + duration));
  };
  EXPECT_THAT(application.GetServiceCalls().Log()->Lines("ProductAnalytics.SendEvent"),
              ElementsAre(event("LoadingScreenStarted", "0"), event("Loading_BuildMapState", "2000"),
                          event("LoadingScreenStarted", "1000"), event("LoadingScreenFinished", "4000")));
}

}  // namespace
}  // namespace Varnholt::Client
