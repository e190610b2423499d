#include "Main/Host/Browser/AppNotifications.h"

#include <emscripten.h>

#include "Engine/App/Application.h"
#include "Main/Host/AndroidPermission.h"
#include "Main/Host/Browser/App.h"
#include "Main/Host/DeviceClock.h"

namespace Varnholt {

AppNotifications::AppNotifications(const Engine::MainThread& thread) : _thread(thread) {
  _openingData = TakeLastData();
}

void AppNotifications::CreateChannel(const Engine::NotificationChannel& channel) {
  AppCreatesChannel(channel.Id.c_str(), channel.Name.c_str(), channel.Description.c_str());
}

void AppNotifications::Schedule(const Engine::DeviceNotice& notice) {
  _planned.push_back(notice);
  AppPlansNotice(notice.Channel.c_str(), notice.Title.c_str(), notice.Text.c_str(),
                 ToDeviceUtc(notice.FireTime).UnixSeconds() * 1000,
                 notice.RepeatInterval.value_or(Engine::TimeSpan()).Seconds() * 1000, notice.Data.c_str(),
                 notice.SmallIcon.c_str(), notice.LargeIcon.c_str());
}

void AppNotifications::CancelAll() {
  _planned.clear();
  AppCancelsNotices();
}

std::optional<std::string> AppNotifications::TakeLastData() {
  if (std::optional<std::string> data = TakeText(AppTakesOpeningNotice())) _lastData = std::move(data);
  return _lastData;
}

bool AppNotifications::AreAllowed() const {
  return AppAllowsNotices();
}

Engine::Future<Engine::NotificationPermission> AppNotifications::RequestPermission() {
  _question.emplace(_thread);
  AppAsksForNotices();
  return _question->GetFuture();
}

void AppNotifications::Hear(Engine::NotificationPermission answer) {
  if (_question) _question->Succeed(answer);
}

}  // namespace Varnholt

extern "C" EMSCRIPTEN_KEEPALIVE void HearNoticesAnswer(bool isAllowed, bool couldExplainBefore,
                                                       bool canExplainNow) {
  using namespace Varnholt;
  auto* const notices =
      dynamic_cast<AppNotifications*>(Engine::Application::Current().GetServices().Notifications.get());
  if (notices) notices->Hear(ReadAndroidPermission(isAllowed, couldExplainBefore, canExplainNow));
}
