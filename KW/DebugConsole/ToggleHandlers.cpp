#include "KW/DebugConsole/ToggleHandlers.h"

#include "Engine/App/Application.h"

namespace KW {
namespace {

const std::vector<Engine::Touch>& CurrentTouches() {
  return Engine::Application::Current().GetTouches().Current();
}

// The only finger on the screen, if it is within the area. Null otherwise.
const Engine::Touch* FindOnlyTouch(const Engine::Bounds& area) {
  const std::vector<Engine::Touch>& touches = CurrentTouches();
  const glm::vec2 screen = Engine::Application::Current().GetScreen().Size;
  const bool isThere = touches.size() == 1 && area.Contains(touches.front().Position / screen);
  return isThere ? &touches.front() : nullptr;
}

const Engine::Clock& CurrentClock() {
  return Engine::Application::Current().GetClock();
}

}  // namespace

void KeyToggleHandler::Update() {
  if (Engine::Application::Current().GetKeys().IsPressed(_key)) OnToggled.Publish();
}

void LongTapHandler::Update() {
  const double now = CurrentClock().SecondsSinceStart();
  if (!FindOnlyTouch(_touchArea)) {
    _startTime.reset();
  } else if (!_startTime) {
    _startTime = now;
  } else if (now - *_startTime >= _requiredInterval) {
    _startTime.reset();
    OnToggled.Publish();
  }
}

void TapCountToggleHandler::Update() {
  const Engine::Touch* const touch = FindOnlyTouch(_touchArea);
  if (!touch || touch->Phase != Engine::TouchPhase::Began) return;
  const double now = CurrentClock().SecondsSinceStart();
  _taps = now - _lastTapTime <= _requiredInterval ? _taps + 1 : 1;
  _lastTapTime = now;
  if (_taps < _requiredTaps) return;
  _taps = 0;
  OnToggled.Publish();
}

void TouchCountToggleHandler::Update() {
  if (CurrentTouches().size() == 3) {
    _touchedTime += CurrentClock().FrameTime();
  } else {
    _touchedTime = 0;
  }
  if (_touchedTime < _requiredInterval) return;
  _touchedTime = 0;
  OnToggled.Publish();
}

}  // namespace KW
