#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Engine/Core/Clock.h"
#include "Engine/Core/Signal.h"
#include "Engine/Records/Enum.h"
#include "Engine/Services/Notifications.h"
#include "Engine/Storage/KeyValueStore.h"
#include "KW/Logger/ModuleLogger.h"
#include "KW/Notifications/NotificationsConfig.h"

namespace KW {

DESCRIBED_ENUM(NotificationTimeType, None = 0, RepeatableOncePerDay = 1, IntervalTime = 2, ConcreteDate = 3);

struct Notification {
  static const Engine::Record& Description();

  std::string Id;
  std::string Title;
  std::string Body;
  // Local time. A repeated notice comes for the first time then.
  Engine::DateTime FireTime;
  NotificationTimeType TimeType = NotificationTimeType::ConcreteDate;
  // Only for `IntervalTime`, which counts anew each time the player leaves.
  Engine::TimeSpan RepeatInterval;
  // Comes back when the player opens the game by this notice.
  std::string IntentData;
};

// The notices that a device shall show while the game is away. The list is kept here; the device only gets it
// when the game loses the focus, and forgets it when the player is back.
class NotificationWrapper {
 public:
  static constexpr const char* SaveNotificationKey = "notification_key";
  static constexpr const char* AnswerSaveKey = "NotificationAnswer";

  // All but the config must outlive it. `focusChanged` tells whether the game has the focus.
  NotificationWrapper(NotificationsConfig config, Engine::Notifications& device, Engine::KeyValueStore& store,
                      const Engine::Clock& clock, Engine::Signal<bool>& focusChanged);

  // Asks the player for permission where the device wants that; who said "never again" is not asked again.
  void Initialize(std::function<void()> onSuccess, std::function<void()> onFail);
  // Without permission nothing is planned.
  bool IsAvailable() const { return _isAvailable; }

  const std::vector<Notification>& CurrentNotificationsList() const { return _currentNotifications; }
  void AddNotification(Notification notification);
  bool TryRemoveFirstFoundNotification(const std::string& id);
  bool TryRemoveAllFoundNotifications(const std::string& id);
  void RemoveAllNotifications() { _currentNotifications.clear(); }

  // The data of the notice by which the player came last; empty when there was none.
  const std::string& LastIntentData() const { return _lastIntentData; }

  // The moment to bring the list up to date.
  Engine::Signal<> BeforeFocusLost{"Before focus lost"};
  Engine::Signal<> AfterFocusRestored{"After focus restored"};

 private:
  void Begin(const std::function<void()>& onSuccess);
  void OnFocusChanged(bool hasFocus);
  void WelcomeBack();
  void ScheduleNotifications();
  void LoadSavedNotifications();

  NotificationsConfig _config;
  Engine::Notifications& _device;
  Engine::KeyValueStore& _store;
  const Engine::Clock& _clock;
  ModuleLogger _logger{"[KWNotifications] "};
  std::vector<Notification> _currentNotifications;
  std::string _lastIntentData;
  bool _isAvailable = false;
  // The player may answer when nobody waits any more.
  std::shared_ptr<bool> _life = std::make_shared<bool>();
  Engine::Subscription _focus;
};

}  // namespace KW
