#include "App/Common/Services/PauseStatusManager.h"

#include "Engine/App/Application.h"

namespace Varnholt::Common {

void PauseStatusManager::Init(Engine::Application& application) {
  const auto follow = [this, &application](bool) {
    const bool isAway = application.IsPaused() || !application.IsFocused();
    if (isAway != GetPauseStatus().FocusPause) Set(&PauseStatus::FocusPause, isAway);
  };
  _subscriptions.Clear();
  _subscriptions += application.PauseChanged.Subscribe(follow);
  _subscriptions += application.FocusChanged.Subscribe(follow);
  follow(false);
}

void PauseStatusManager::Set(bool PauseStatus::*reason, bool isGiven) {
  PauseStatus status = GetPauseStatus();
  status.*reason = isGiven;
  _status.ForceSet(status);
}

}  // namespace Varnholt::Common
