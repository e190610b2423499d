#include "KW/Notifications/SavedNotifications.h"

#include "Engine/Records/Json.h"

namespace KW {
namespace {

struct SavedNotification {
  static const Engine::Record& Description();

  std::string Id;
  std::string Title;
  std::string Body;
  std::string FireTimeString;
  std::string RepeatIntervalString;
  NotificationTimeType TimeType = NotificationTimeType::None;
  std::string IntentData;
};

struct SavedNotifications {
  static const Engine::Record& Description();

  std::vector<SavedNotification> Notifications;
};

DESCRIBE(SavedNotification, Id, Title, Body, FireTimeString, RepeatIntervalString, TimeType, IntentData);
DESCRIBE(SavedNotifications, Notifications);

SavedNotification Save(const Notification& notice) {
  const bool isDaily = notice.TimeType == NotificationTimeType::RepeatableOncePerDay;
  const Engine::TimeSpan interval = isDaily ? Engine::TimeSpan::FromDays(1) : notice.RepeatInterval;
  return {notice.Id,
          notice.Title,
          notice.Body,
          Engine::ToInvariantText(notice.FireTime),
          Engine::ToIntervalText(interval),
          notice.TimeType,
          notice.IntentData};
}

Notification Load(const SavedNotification& saved) {
  Notification notice{.Id = saved.Id,
                      .Title = saved.Title,
                      .Body = saved.Body,
                      .TimeType = saved.TimeType,
                      .IntentData = saved.IntentData};
  // A time that cannot be read stays unset.
  Engine::ParseInvariantText(saved.FireTimeString, notice.FireTime);
  Engine::ParseIntervalText(saved.RepeatIntervalString, notice.RepeatInterval);
  return notice;
}

}  // namespace

// Only for the lists of old versions, which had the form of design data.
DESCRIBE(Notification, Id, Title, Body, FireTime, TimeType, RepeatInterval, IntentData);

std::string PrintNotifications(const std::vector<Notification>& notifications) {
  SavedNotifications saved;
  std::ranges::transform(notifications, std::back_inserter(saved.Notifications), Save);
  return Engine::ToJsonText(saved, Engine::JsonForm::Compact);
}

std::vector<Notification> ReadNotifications(const std::string& text) {
  const Engine::JsonValue json = Engine::ParseJson(text);
  std::vector<Notification> notifications;
  if (json.Kind() == Engine::JsonKind::List) {
    Engine::FromJson(json, notifications, Engine::JsonForm::Design);
  } else {
    SavedNotifications saved;
    Engine::FromJson(json, saved, Engine::JsonForm::Compact);
    std::ranges::transform(saved.Notifications, std::back_inserter(notifications), Load);
  }
  return notifications;
}

}  // namespace KW
