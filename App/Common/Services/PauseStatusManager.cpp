/*
 * Folds the application's pause and focus signals into the one reason FocusPause, and hands the
 * whole status to its subscribers whenever a reason is set.
 */
#include "App/Common/Services/PauseStatusManager.h"

#include "Engine/App/Application.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {

void PauseStatusManager::Init(Engine::Application& application) {
  const auto follow = [this, &application](std::string_view cause) {
    const bool isAway = application.IsPaused() || !application.IsFocused();
    // Losing focus and then being paused is one absence, so the second signal changes nothing.
    if (isAway == GetPauseStatus().FocusPause) return;
    EngineLoggerUtils::Info("ECSGameManager", "{} status changed - {}", cause, isAway ? "True" : "False");
    Set(&PauseStatus::FocusPause, isAway);
  };
  _subscriptions.Clear();
  _subscriptions += application.PauseChanged.Subscribe([follow](bool) { follow("Pause/focus"); });
  _subscriptions += application.FocusChanged.Subscribe([follow](bool) { follow("Focus/pause"); });
  // The application may be away already, and no signal would tell of that.
  follow("Pause/focus");
}

void PauseStatusManager::Set(bool PauseStatus::*reason, bool isGiven) {
  PauseStatus status = GetPauseStatus();
  status.*reason = isGiven;
  _status.ForceSet(status);
}

}  // namespace Varnholt::Common
