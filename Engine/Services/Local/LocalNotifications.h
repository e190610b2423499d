#pragma once

#include "Engine/Services/Notifications.h"
#include "Engine/Services/ServiceCalls.h"

namespace Engine {

// Keeps the notices and shows none. Operations: Opening (gives the data of the notice that opened the game),
// Allowed, Permission (gives a NotificationPermission by name).
class LocalNotifications final : public Notifications {
 public:
  explicit LocalNotifications(ServiceCalls& calls) : _calls(calls) {}

  void CreateChannel(const NotificationChannel& channel) override;
  void Schedule(const DeviceNotice& notice) override;
  void CancelAll() override;
  const std::vector<DeviceNotice>& Planned() const override { return _planned; }
  std::optional<std::string> OpeningData() const override { return _calls.Ask("Notifications.Opening"); }
  bool AreAllowed() const override { return _calls.Ask("Notifications.Allowed").has_value(); }
  Future<NotificationPermission> RequestPermission() override;

 private:
  ServiceCalls& _calls;
  std::vector<DeviceNotice> _planned;
};

}  // namespace Engine
