#include "App/Client/DeviceNotifications/PushNotificationsManager.h"

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "Configs/Pushes/PushNotificationConfig.h"
#include "Engine/App/Application.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ApplicationAnalytics.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;
using Engine::DateTime;
using Engine::TimeSpan;

void PushNotificationsManager::Initialize(Engine::Application& application,
                                          const PushNotificationConfig& config,
                                          const LocalizationManager& localization,
                                          const AnalyticsController& analytics) {
  _clock = &application.GetClock();
  _config = &config;
  _localization = &localization;
  Engine::Notifications& device = *application.GetServices().Notifications;
  _wrapper.emplace(config.NotificationsConfig, device, application.GetKeyValueStore(), *_clock,
                   application.FocusChanged);
  _planning = _wrapper->BeforeFocusLost.Subscribe([this] { CompositeNotifications(); });
  _wrapper->Initialize(
      [] { EngineLoggerUtils::Info("Push Notifications Manager", "Wrapper was initialized"); },
      [] { EngineLoggerUtils::Warning("Push Notifications Manager", "Wrapper wasn't initialized"); });
  if (const std::optional<std::string> push = device.OpeningData()) {
    analytics.SendEvent(AppLaunchedByPushParamContainer{.PushId = *push});
  }
}

void PushNotificationsManager::CompositeNotifications() {
  _wrapper->RemoveAllNotifications();
  _busyDates.clear();
  const DateTime now = _clock->Now();
  const DateTime tomorrow = now.Date().AddDays(1);

  // The notification that is planned first keeps its time, later ones make way.
  if (_world) AddTimerReward(*_world);
  if (HasCalendar())
    AddPush(_config->DailyRewardPush, tomorrow + TimeSpan::FromHours(_config->MinLocalHoursToGetPush));
  if (HasDeals()) AddPush(_config->DailyDealsPush, tomorrow);
  if (_world) AddFreeGearChest(*_world);
  for (const PushConfig& push : _config->Pushes)
    AddPush(push, now + TimeSpan::FromHours(push.PushDelayInHours));
}

void PushNotificationsManager::AddTimerReward(Engine::World& world) {
  for (auto [reward, target] : world.Query<const C_TargetTime>().With<C_TimerReward>()) {
    const DateTime time = _clock->ToLocal(target.TargetTime);
    if (time > _clock->Now()) AddPush(_config->TimerRewardPush, time);
  }
}

bool PushNotificationsManager::HasCalendar() const {
  const C_DailyRewardTotal* const calendar = _world ? _world->TrySingle<C_DailyRewardTotal>() : nullptr;
  return !calendar || calendar->IsAvailable;
}

bool PushNotificationsManager::HasDeals() const {
  const C_ShopDailyDeals* const deals = _world ? _world->TrySingle<C_ShopDailyDeals>() : nullptr;
  return !deals || !deals->ItemContainers.empty();
}

void PushNotificationsManager::AddFreeGearChest(Engine::World& world) {
  std::optional<float> wait;
  for (auto [chest, cooldown] : world.Query<const C_Cooldown>().With<C_GearChestConfig>()) {
    if (cooldown.State != ProcessState::InProcess) continue;
    wait = std::min(wait.value_or(cooldown.TimeLeftInSeconds), cooldown.TimeLeftInSeconds);
  }
  if (wait) AddPush(_config->FreeGearChestPush, _clock->Now().AddSeconds(*wait));
}

void PushNotificationsManager::AddPush(const PushConfig& push, DateTime time) {
  if (push.Id.empty()) return;
  _wrapper->AddNotification({.Id = push.Id,
                             .Title = _localization->GetString("Pushes", push.TitleKey),
                             .Body = _localization->GetString("Pushes", push.MessageKey),
                             .FireTime = GetValidPushDateTimeNearestTo(time),
                             .IntentData = push.Id});
}

DateTime PushNotificationsManager::CorrectTime(DateTime time) const {
  const TimeSpan first = TimeSpan::FromHours(_config->MinLocalHoursToGetPush);
  if (time.TimeOfDay() < first) return time.Date() + first;
  if (time.TimeOfDay() < TimeSpan::FromHours(_config->MaxLocalHoursToGetPush)) return time;
  return time.Date().AddDays(1) + first;
}

DateTime PushNotificationsManager::GetValidPushDateTimeNearestTo(DateTime time) {
  const TimeSpan hour = TimeSpan::FromHours(1);
  time = CorrectTime(time);
  // A notice comes at least an hour after all that were planned before it, so they also keep their order.
  while (std::ranges::any_of(_busyDates, [&](DateTime busy) { return time - busy < hour; })) {
    time = CorrectTime(time + hour);
  }
  _busyDates.push_back(time);
  return time;
}

}  // namespace Varnholt::Client
