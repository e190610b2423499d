#include "KW/Notifications/NotificationWrapper.h"

#include "Engine/Records/Record.h"
#include "KW/Notifications/SavedNotifications.h"

namespace KW {

DESCRIBE(NotificationsConfig, ChannelId, ChannelName, ChannelDescription, SmallIcon, BigIcon,
         IsClearAllNotificationsWhenFocusRestored, LogEnabled, LogLevel);

NotificationWrapper::NotificationWrapper(NotificationsConfig config, Engine::Notifications& device,
                                         Engine::KeyValueStore& store, const Engine::Clock& clock,
                                         Engine::Signal<bool>& focusChanged)
    : _config(std::move(config)), _device(device), _store(store), _clock(clock) {
  _logger.LogEnabled = _config.LogEnabled;
  _logger.LogLevel = _config.LogLevel;
  _focus = focusChanged.Subscribe([this](bool hasFocus) { OnFocusChanged(hasFocus); });
  LoadSavedNotifications();
}

void NotificationWrapper::Initialize(std::function<void()> onSuccess, std::function<void()> onFail) {
  using Engine::NotificationPermission;
  if (_device.AreAllowed()) return Begin(onSuccess);
  const std::string never = Engine::EnumName(NotificationPermission::DeniedDontAskAgain);
  if (_store.GetText(AnswerSaveKey) == never) return onFail();
  _device.RequestPermission().Then([=, this, life = std::weak_ptr(_life)](const auto& answer) {
    if (life.expired()) return;
    if (answer.Value == NotificationPermission::Allowed) return Begin(onSuccess);
    if (answer.Value == NotificationPermission::DeniedDontAskAgain) _store.SetText(AnswerSaveKey, never);
    onFail();
  });
}

void NotificationWrapper::Begin(const std::function<void()>& onSuccess) {
  _device.CreateChannel({_config.ChannelId, _config.ChannelName, _config.ChannelDescription});
  _isAvailable = true;
  WelcomeBack();
  onSuccess();
}

void NotificationWrapper::AddNotification(Notification notification) {
  _logger.Log("Add Notification In Internal Storage : " + notification.Id);
  _currentNotifications.push_back(std::move(notification));
}

bool NotificationWrapper::TryRemoveFirstFoundNotification(const std::string& id) {
  const auto found = std::ranges::find(_currentNotifications, id, &Notification::Id);
  if (found == _currentNotifications.end()) {
    _logger.LogWarning("Cannot Find Notification In Internal Storage With Id " + id + " During Remove");
    return false;
  }
  _logger.Log("Remove First Found Notification In Internal Storage With Id " + id);
  _currentNotifications.erase(found);
  return true;
}

bool NotificationWrapper::TryRemoveAllFoundNotifications(const std::string& id) {
  if (!TryRemoveFirstFoundNotification(id)) return false;
  std::erase_if(_currentNotifications, [&](const Notification& notice) { return notice.Id == id; });
  return true;
}

void NotificationWrapper::OnFocusChanged(bool hasFocus) {
  if (!_isAvailable) return _logger.Log("Notification Wrapper Is Not Available. On Focus Changed Stop");
  if (hasFocus) {
    WelcomeBack();
    AfterFocusRestored.Publish();
  } else {
    BeforeFocusLost.Publish();
    ScheduleNotifications();
  }
}

void NotificationWrapper::WelcomeBack() {
  _lastIntentData = _device.TakeLastData().value_or("");
  _device.CancelAll();
  _logger.Log("All Notifications Canceled");
  if (_config.IsClearAllNotificationsWhenFocusRestored) RemoveAllNotifications();
}

void NotificationWrapper::ScheduleNotifications() {
  const Engine::DateTime now = _clock.Now();
  for (const Notification& notice : _currentNotifications) {
    Engine::DeviceNotice planned{.Channel = _config.ChannelId,
                                 .Title = notice.Title,
                                 .Text = notice.Body,
                                 .FireTime = notice.FireTime,
                                 .Data = notice.IntentData,
                                 .SmallIcon = _config.SmallIcon,
                                 .LargeIcon = _config.BigIcon};
    switch (notice.TimeType) {
      case NotificationTimeType::None: continue;
      case NotificationTimeType::ConcreteDate:
        if (notice.FireTime < now) continue;
        break;
      case NotificationTimeType::RepeatableOncePerDay:
        planned.RepeatInterval = Engine::TimeSpan::FromDays(1);
        break;
      case NotificationTimeType::IntervalTime:
        planned.FireTime = now + notice.RepeatInterval;
        planned.RepeatInterval = notice.RepeatInterval;
        break;
    }
    _device.Schedule(planned);
    _logger.Log("Send Notification Title: " + planned.Title + ", Text: " + planned.Text +
                ", FireTime: " + ToInvariantText(planned.FireTime));
  }
  const std::string list = PrintNotifications(_currentNotifications);
  _store.SetText(SaveNotificationKey, list);
  _logger.Log("Save Notifications. Data: " + list);
}

void NotificationWrapper::LoadSavedNotifications() {
  const std::string saved = _store.GetText(SaveNotificationKey);
  if (saved.empty()) return;
  _logger.Log("Load saved notifications:" + saved);
  try {
    _currentNotifications = ReadNotifications(saved);
  } catch (const std::exception&) {
    _logger.LogWarning("Can't decode from json: " + saved);
  }
}

}  // namespace KW
