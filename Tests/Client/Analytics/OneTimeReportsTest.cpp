#include "App/Client/Analytics/S_OneTimeReports.h"

#include <gmock/gmock.h>

#include "App/Client/Saves/ClientSaveManager.h"
#include "Engine/App/Application.h"
#include "Tests/Common/TestGame.h"
#include "Tests/TemporaryFolder.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

TEST(OneTimeReports, AreNotRepeatedOnTheNextMap) {
  Engine::TemporaryFolder folder;
  Engine::Application application({.Data = folder.Path()});
  ClientSaveManager saves;
  saves.Init(application.GetKeyValueStore());
  SmallContent content;
  for (int map = 0; map < 2; ++map) {
    for (const char* const group : {"music%_%_%_%loud", "music%_%_%_%loud"})
      saves.SaveToArray(ClientSaveType::ABTestSaveRequest, group);
    TestGame game(content);
    game.Save.TimeRiftSerializable.RestartAmount = 1;
    game.Client.Analytics.Init({.SendEvents = true});
    game.Client.Services.Add(saves);
    AddSystems<InitialGroup, S_OneTimeReports>(game.Client.World);
    game.Step();
    game.Step();
    EXPECT_TRUE(saves.LoadStringList(ClientSaveType::ABTestSaveRequest).empty());
  }
  EXPECT_THAT(application.GetServiceCalls().Log()->Lines("ProductAnalytics.SendEvent"),
              ElementsAre(AllOf(HasSubstr("\"music\""), HasSubstr("\"loud\""), HasSubstr("110000"))));
  // This service does not listen for new runs.
  EXPECT_EQ(saves.LoadInt(ClientSaveType::TimeRiftSentToAnalytics), 1);
}

}  // namespace
}  // namespace Varnholt::Client
