#include "Engine/Services/Local/LocalNotifications.h"

#include "Engine/Records/Json.h"

namespace Engine {

DESCRIBE(DeviceNotice, Channel, Title, Text, FireTime, RepeatInterval, Data, SmallIcon, LargeIcon);

void LocalNotifications::CreateChannel(const NotificationChannel& channel) {
  _calls.Note("Notifications.CreateChannel",
              {{"id", channel.Id}, {"name", channel.Name}, {"description", channel.Description}});
}

void LocalNotifications::Schedule(const DeviceNotice& notice) {
  _planned.push_back(notice);
  _calls.Note("Notifications.Schedule", ToJson(notice, JsonForm::Design).Members());
}

void LocalNotifications::CancelAll() {
  _planned.clear();
  _calls.Note("Notifications.CancelAll");
}

Future<NotificationPermission> LocalNotifications::RequestPermission() {
  return _calls.Answer<NotificationPermission>("Notifications.Permission", {}, [](const std::string& name) {
    return EnumValue<NotificationPermission>(name).value_or(NotificationPermission::Allowed);
  });
}

}  // namespace Engine
