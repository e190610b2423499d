#pragma once

#include "Engine/Services/Notifications.h"

namespace Varnholt {

// Notices that the Android app shows, also after the game has ended.
class AppNotifications final : public Engine::Notifications {
 public:
  explicit AppNotifications(const Engine::MainThread& thread);

  void CreateChannel(const Engine::NotificationChannel& channel) override;
  void Schedule(const Engine::DeviceNotice& notice) override;
  void CancelAll() override;
  const std::vector<Engine::DeviceNotice>& Planned() const override { return _planned; }
  std::optional<std::string> OpeningData() const override { return _openingData; }
  std::optional<std::string> TakeLastData() override;
  bool AreAllowed() const override;
  Engine::Future<Engine::NotificationPermission> RequestPermission() override;

  // The player's answer. It may come while the game rests, and to a page that has not asked.
  void Hear(Engine::NotificationPermission answer);

 private:
  Engine::MainThread _thread;
  std::vector<Engine::DeviceNotice> _planned;
  std::optional<std::string> _openingData, _lastData;
  std::optional<Engine::Promise<Engine::NotificationPermission>> _question;
};

}  // namespace Varnholt
