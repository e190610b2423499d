#pragma once

#include <optional>
#include <string>
#include <vector>

#include "Engine/Core/DateTime.h"
#include "Engine/Core/Future.h"
#include "Engine/Records/Record.h"

namespace Engine {

struct NotificationChannel {
  std::string Id;
  std::string Name;
  std::string Description;
};

// Something that the device shows to the player while the game is not.
struct DeviceNotice {
  static const Record& Description();

  std::string Channel;
  std::string Title;
  std::string Text;
  // Local time.
  DateTime FireTime;
  std::optional<TimeSpan> RepeatInterval;
  // Comes back when the player opens the game by this notice.
  std::string Data;
  std::string SmallIcon;
  std::string LargeIcon;
};

DESCRIBED_ENUM(NotificationPermission, Allowed, Denied, DeniedDontAskAgain);

class Notifications {
 public:
  virtual ~Notifications() = default;

  virtual void CreateChannel(const NotificationChannel& channel) = 0;
  virtual void Schedule(const DeviceNotice& notice) = 0;
  // Cancels the notices that are to come, and removes those on show.
  virtual void CancelAll() = 0;
  virtual const std::vector<DeviceNotice>& Planned() const = 0;
  // The data of the notice that opened the game.
  virtual std::optional<std::string> OpeningData() const = 0;
  // Takes over from the device by which notice the player came last, which may have been while the game
  // rested.
  virtual std::optional<std::string> TakeLastData() { return OpeningData(); }
  virtual bool AreAllowed() const = 0;
  virtual Future<NotificationPermission> RequestPermission() = 0;
};

}  // namespace Engine
