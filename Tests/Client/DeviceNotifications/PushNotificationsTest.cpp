#include <gmock/gmock.h>

#include "App/Client/DeviceNotifications/PushNotificationsManager.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "Configs/Pushes/PushNotificationConfig.h"
#include "Engine/App/Application.h"
#include "Tests/ProjectFile.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using testing::ElementsAre;

class PushNotificationsTest : public testing::Test {
 protected:
  // The player's own clock says noon.
  PushNotificationsTest() {
    _application.GetClock().SetUtc(Engine::DateTime::FromDate(2025, 3, 7, 7));
    _application.GetClock().SetZoneOffset(Engine::TimeSpan::FromHours(5));
  }
  ~PushNotificationsTest() override { ManagerFactory::Instance().Clear(); }

  // What the device will show after the player has left.
  std::vector<std::string> Plan() {
    _pushes.Initialize(_application, _config, ManagerFactory::Get<LocalizationManager>(),
                       ManagerFactory::Get<AnalyticsController>());
    _application.SetFocused(false);
    std::vector<std::string> planned;
    for (const Engine::DeviceNotice& notice : _application.GetServices().Notifications->Planned()) {
      planned.push_back(notice.Data + " " + ToInvariantText(notice.FireTime).substr(3, 2) + ". " +
                        ToInvariantText(notice.FireTime).substr(11, 5));
    }
    _application.SetFocused(true);
    return planned;
  }

  Engine::Application _application{{ProjectFile("Content")}};
  PushNotificationConfig _config{.TimerRewardPush = {.Id = "timer"},
                                 .DailyRewardPush = {.Id = "daily"},
                                 .DailyDealsPush = {.Id = "deals"},
                                 .FreeGearChestPush = {.Id = "chest"}};
  Engine::World _world{"Client", _application.GetClock()};
  PushNotificationsManager _pushes;
};

TEST_F(PushNotificationsTest, KeepAnHourBetweenEachOther) {
  EXPECT_THAT(Plan(), ElementsAre("daily 08. 09:00", "deals 08. 10:00")) << "While a map loads";

  const Engine::DateTime now = _application.GetClock().UtcNow();
  const Engine::Entity reward = _world.Create("Timer reward");
  _world.Add<C_TimerReward>(reward);
  _world.Add<C_TargetTime>(reward, {now.AddSeconds(3 * 3600)});
  const Engine::Entity calendar = _world.Create("Calendar");
  _world.Add<C_DailyRewardTotal>(calendar);
  _pushes.SetWorld(_world);
  EXPECT_THAT(Plan(), ElementsAre("timer 07. 15:00", "deals 08. 09:00")) << "There is no calendar yet";

  _world.At<C_DailyRewardTotal>(calendar).IsAvailable = true;
  const Engine::Entity chest = _world.Create("Gear chest");
  _world.Add<C_GearChestConfig>(chest);
  _world.Add<C_Cooldown>(chest, {.TimeLeftInSeconds = 3600, .State = ProcessState::InProcess});
  EXPECT_THAT(Plan(),
              ElementsAre("timer 07. 15:00", "daily 08. 09:00", "deals 08. 10:00", "chest 08. 11:00"));

  _world.Add<C_ShopDailyDeals>(_world.Create("Deals"));
  EXPECT_THAT(Plan(), ElementsAre("timer 07. 15:00", "daily 08. 09:00", "chest 08. 10:00"))
      << "The shop has none";
}

TEST_F(PushNotificationsTest, DoNotWakeThePlayer) {
  _config.Pushes = {{.Id = "soon", .PushDelayInHours = 26}, {.Id = "early", .PushDelayInHours = 43}};
  EXPECT_THAT(Plan(), ElementsAre("daily 08. 09:00", "deals 08. 10:00", "soon 08. 14:00", "early 09. 09:00"));
}

}  // namespace
}  // namespace Varnholt::Client
