#include "KW/Notifications/NotificationWrapper.h"

#include <gmock/gmock.h>

#include "Engine/App/Application.h"
#include "Tests/ProjectFile.h"
#include "Tests/TemporaryFolder.h"

namespace KW {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Kind = Engine::ServiceEnding::Kind;

class NotificationWrapperTest : public testing::Test {
 protected:
  void Start() {
    _wrapper.emplace(NotificationsConfig{}, *_application.GetServices().Notifications,
                     _application.GetKeyValueStore(), _application.GetClock(), _application.FocusChanged);
    _wrapper->Initialize([this] { ++_successes; }, [this] { ++_failures; });
    for (int i = 0; i < 20; ++i) _application.RunFrame(0.1);
  }
  std::vector<std::string> Planned() const {
    std::vector<std::string> planned;
    for (const Engine::DeviceNotice& notice : _application.GetServices().Notifications->Planned()) {
      planned.push_back(notice.Data);
    }
    return planned;
  }

  Engine::TemporaryFolder _folder;
  mutable Engine::Application _application{{ProjectFile("Content"), _folder.Path()}};
  std::optional<NotificationWrapper> _wrapper;
  int _successes = 0, _failures = 0;
};

TEST_F(NotificationWrapperTest, GivesTheDeviceItsListWhileTheGameIsAway) {
  Start();
  EXPECT_EQ(_successes, 1);
  const Engine::DateTime now = _application.GetClock().Now();
  _wrapper->AddNotification({.Id = "late", .FireTime = now.AddDays(-1), .IntentData = "late"});
  _wrapper->AddNotification({.Id = "once", .FireTime = now.AddDays(1), .IntentData = "once"});
  _wrapper->AddNotification({.Id = "daily",
                             .FireTime = now.AddDays(-1),
                             .TimeType = NotificationTimeType::RepeatableOncePerDay,
                             .IntentData = "daily"});
  EXPECT_THAT(Planned(), IsEmpty());
  _application.SetFocused(false);
  EXPECT_THAT(Planned(), ElementsAre("once", "daily"));
  _application.SetFocused(true);
  EXPECT_THAT(Planned(), IsEmpty());

  // The list outlives the game, and so does the one who broke it.
  _application.SetFocused(false);
  Start();
  EXPECT_THAT(Planned(), IsEmpty()) << "the game had ended while it was away";
  _application.SetFocused(true);
  EXPECT_EQ(_wrapper->CurrentNotificationsList().size(), 3u);
  EXPECT_TRUE(_wrapper->TryRemoveFirstFoundNotification("once"));
  EXPECT_FALSE(_wrapper->TryRemoveAllFoundNotifications("once"));
  _application.GetKeyValueStore().SetText(NotificationWrapper::SaveNotificationKey, "{broken");
  Start();
  EXPECT_THAT(_wrapper->CurrentNotificationsList(), IsEmpty());
}

TEST_F(NotificationWrapperTest, StoresItsListInAFormThatOthersRead) {
  Engine::KeyValueStore& store = _application.GetKeyValueStore();
  const std::string now =
      R"({"Notifications":[{"Id":"a","Title":"Wood","Body":"It grew","FireTimeString":"03/07/2026 14:05:09",)"
      R"("RepeatIntervalString":"1.00:00:00","TimeType":1,"IntentData":"wood"}]})";
  const std::string before =
      R"([{"Id":"a","Title":"Wood","Body":"It grew","FireTime":"2026-03-07T14:05:09.0000000Z",)"
      R"("TimeType":"RepeatableOncePerDay","RepeatInterval":0,"IntentData":"wood"}])";
  for (const std::string& text : {now, before}) {
    store.SetText(NotificationWrapper::SaveNotificationKey, text);
    Start();
    ASSERT_EQ(_wrapper->CurrentNotificationsList().size(), 1u);
    EXPECT_EQ(_wrapper->CurrentNotificationsList().front().FireTime,
              Engine::DateTime::FromDate(2026, 3, 7, 14, 5, 9));
    _application.SetFocused(false);
    EXPECT_EQ(store.GetText(NotificationWrapper::SaveNotificationKey), now);
    _application.SetFocused(true);
  }
}

TEST_F(NotificationWrapperTest, AsksForPermissionUntilThePlayerSaysNever) {
  Engine::ServiceCalls& calls = _application.GetServiceCalls();
  calls.Set("Notifications.Allowed", {.How = Kind::Failure});
  for (const auto& [answer, failures] : {std::pair{"Denied", 1}, {"DeniedDontAskAgain", 2}, {"Allowed", 3}}) {
    calls.Set("Notifications.Permission", {.How = Kind::Success, .Text = answer});
    Start();
    EXPECT_EQ(_failures, failures) << answer;
    EXPECT_FALSE(_wrapper->IsAvailable());
  }
}

}  // namespace
}  // namespace KW
