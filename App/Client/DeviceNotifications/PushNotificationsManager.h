#pragma once

#include <optional>
#include <string>
#include <vector>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Ref.h"
#include "Engine/Ecs/World.h"
#include "KW/Notifications/NotificationWrapper.h"

namespace Engine {
class Application;
}

namespace Varnholt::Common {
class AnalyticsController;
struct PushConfig;
struct PushNotificationConfig;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

class LocalizationManager;

// Calls the player back: each time the game loses the focus, it plans anew what the device will tell him, and
// when. Never at night, and never two notices within an hour.
class PushNotificationsManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  // The arguments must outlive the manager.
  void Initialize(Engine::Application& application, const Common::PushNotificationConfig& config,
                  const LocalizationManager& localization, const Common::AnalyticsController& analytics);
  void SetWorld(Engine::World& world) { _world = &world; }
  void Reset() override { _world = nullptr; }

 private:
  void CompositeNotifications();
  void AddTimerReward(Engine::World& world);
  // Whether the player has the calendar of rewards. While a map loads nobody knows, and most players have it.
  bool HasCalendar() const;
  // The same for the shop's deals of the day.
  bool HasDeals() const;
  void AddFreeGearChest(Engine::World& world);
  // Plans nothing if the design data give this notice no id.
  void AddPush(const Common::PushConfig& push, Engine::DateTime time);
  Engine::DateTime CorrectTime(Engine::DateTime time) const;
  Engine::DateTime GetValidPushDateTimeNearestTo(Engine::DateTime time);

  const Engine::Clock* _clock = nullptr;
  const Common::PushNotificationConfig* _config = nullptr;
  const LocalizationManager* _localization = nullptr;
  std::optional<KW::NotificationWrapper> _wrapper;
  // The times of all notices in this round of planning.
  std::vector<Engine::DateTime> _busyDates;
  Engine::Ref<Engine::World> _world;
  Engine::Subscription _planning;
};

}  // namespace Varnholt::Client
