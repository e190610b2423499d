/*
 * Carries a component through its life by comparing the recorded flags with the state due now, and
 * runs a hook only where they differ, so repeated calls do nothing. Flags change before the hook
 * runs, so a hook that switches its own component already meets the new state.
 */
#include "Engine/Scene/Component.h"

#include <fmt/core.h>

#include <utility>

#include "Engine/Core/Log.h"
#include "Engine/Core/TypeName.h"
#include "Engine/Scene/Scene.h"

namespace Engine {

void Component::SwitchOn(bool on) {
  if (std::exchange(_isSwitchedOn, on) == on) return;
  Run([this] { OnSwitched(); });
  EnableOrDisableIfDue();
}

bool Component::IsActive() const {
  return _isSwitchedOn && _object->IsActiveInTree();
}

void Component::CreateIfDue() {
  if (_wasCreated || !_object->IsActiveInTree()) return;
  _wasCreated = true;
  if (_hasFrameSteps) _object->GetScene()._stepping.push_back(this);
  Run([this] { OnCreated(); });
}

void Component::EnableOrDisableIfDue() {
  const bool isEnabled = _wasCreated && IsActive();
  if (isEnabled == _isEnabled) return;
  _isEnabled = isEnabled;
  // A component switched off and on before its start is queued twice; the check of _wasStarted in
  // StartIfDue keeps OnStarted to one run.
  if (isEnabled && !_wasStarted) _object->GetScene()._starting.push_back(this);
  Run([this] { _isEnabled ? OnEnabled() : OnDisabled(); });
}

void Component::StartIfDue() {
  if (_wasStarted || !_isEnabled) return;
  _wasStarted = true;
  Run([this] { OnStarted(); });
}

void Component::DestroyIfDue() {
  if (!std::exchange(_wasCreated, false)) return;
  Run([this] { OnDestroyed(); });
}

void Component::Run(const std::function<void()>& hook) {
  try {
    hook();
  } catch (...) {
    LogCurrentException(fmt::format("{} on {}", ShortTypeName(typeid(*this)), _object->Path()));
  }
}

}  // namespace Engine
