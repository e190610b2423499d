/*
 * Shows tool upgrades one at a time. Requests wait in a queue; ShowNext moves the front one to
 * _actual, fills the view and starts the timer that leads to Hide, End and ShowNext again. While
 * _actual is set, nothing more is taken from the queue. The tween _stay serves both as the display
 * timer and as the pause between looks at a running scenario.
 */
#include "App/Client/ScreenNotifications/NotificationManager.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Client/ScreenNotifications/ToolUpgradeNotificationView.h"
#include "App/Client/Ui/UIManager.h"
#include "Vocabulary/Constants.h"

namespace Varnholt::Client {

using namespace Common;
using enum StandardAnimationType;

namespace {

ToolUpgradeNotificationView* FindView() {
  return ManagerFactory::Get<UIManager>().Find<ToolUpgradeNotificationView>();
}

}  // namespace

void NotificationManager::AddNotificationRequest(const ToolUpgradeNotificationData& data) {
  _requests.push_back(data);
  ShowNext();
}

void NotificationManager::ShowNext() {
  ToolUpgradeNotificationView* const view = FindView();
  // Without a view the requests stay queued until the next call.
  if (_actual || _requests.empty() || !view) return;
  if (ManagerFactory::Get<ScenarioManager>().HasActiveScenarios()) {
    constexpr double TimeBetweenLooks = 0.2;
    // Requests that come during a scenario lead here again, so the old wait is ended first and a
    // single one is left running.
    _stay.Kill();
    _stay = Engine::Sequence().Wait(TimeBetweenLooks).OnCompleted([this] { ShowNext(); });
    return;
  }
  _actual = _requests.front();
  _requests.pop_front();
  view->SetData(*_actual);
  view->Object().SetActive(true);
  ManagerFactory::Get<StandardAnimationManager>().PlayStandardAnimationByType(DefaultScaleIn, view->Object());
  const double duration = NotificationDuration.Seconds();
  _stay = Engine::Sequence().Wait(duration).OnCompleted([this] { Hide(); });
  OnChanged.Publish();
}

// _actual stays set while the view shrinks, so a request that comes meanwhile only joins the
// queue.
void NotificationManager::Hide() {
  ManagerFactory::Get<StandardAnimationManager>().PlayStandardAnimationByType(DefaultScaleOut,
                                                                              FindView()->Object(), [this] {
                                                                                End();
                                                                                ShowNext();
                                                                              });
}

void NotificationManager::End() {
  if (ToolUpgradeNotificationView* const view = FindView()) view->Object().SetActive(false);
  // Cleared before the signal, so that listeners already find no actual notification.
  _actual.reset();
  OnChanged.Publish();
}

void NotificationManager::Reset() {
  _requests.clear();
  _stay.Kill();
  if (_actual) End();
}

}  // namespace Varnholt::Client
