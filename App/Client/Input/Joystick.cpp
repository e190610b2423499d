#include "App/Client/Input/Joystick.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Windows/UILayer.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Engine/App/Application.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Rect.h"

namespace Varnholt::Client {

using Engine::Rect;
using Engine::Touch;
using Engine::TouchPhase;

DESCRIBE_COMPONENT(Joystick, _area, _base, _knob, _hintFinger);

namespace {

bool IsGameInterrupted() {
  const Common::PauseStatus& pause =
      Common::ManagerFactory::Get<Common::PauseStatusManager>().GetPauseStatus();
  return pause.AdsPause || pause.FocusPause;
}

bool IsWorldSeen() {
  return !Common::ManagerFactory::Get<LoadingScreenManager>().IsCovering();
}

}  // namespace

void Joystick::OnCreated() {
  _rest = _base->Position();
  PlayHint(false);
}

glm::vec2 Joystick::Place() const {
  return _base->OnScreen().Center();
}
float Joystick::Reach() const {
  return (_base->OnScreen().Size().x - _knob->OnScreen().Size().x) / 2;
}

bool Joystick::IsAvailable() const {
  return IsActive() && !IsGameInterrupted() && IsWorldSeen() && !IsCovered(Place());
}

void Joystick::OnFrame() {
  if (IsGameInterrupted()) return LetGo();
  for (const Touch& touch : Engine::Application::Current().GetTouches().Current()) {
    const bool isOver = touch.Phase == TouchPhase::Ended || touch.Phase == TouchPhase::Cancelled;
    if (touch.Finger == _finger) {
      isOver || IsCovered(touch.Position) ? LetGo() : Follow(touch.Position);
    } else if (_finger < 0 && !isOver && IsNew(touch) && CanBegin(touch.Position)) {
      Hold(touch);
    }
  }
}

bool Joystick::IsNew(const Touch& touch) {
  const bool isWorldSeen = IsWorldSeen();
  const bool hasBegun = touch.Phase == TouchPhase::Began;
  if (hasBegun) {
    _earlyFinger = isWorldSeen ? -1 : touch.Finger;
    _start = touch.Position;
  }
  return isWorldSeen && (hasBegun || touch.Finger == _earlyFinger);
}

bool Joystick::CanBegin(const glm::vec2& pixel) const {
  const Engine::Bounds area = _area->OnScreen();
  const bool isInArea =
      pixel.x > area.Min.x && pixel.y > area.Min.y && pixel.x < area.Max.x && pixel.y < area.Max.y;
  return isInArea && Engine::Application::Current().GetInterface().HitsAt(pixel).empty();
}

// A finger that steers may wander over the HUD, but not over a window.
bool Joystick::IsCovered(const glm::vec2& pixel) const {
  return Client::IsCovered(pixel, UILayer::OverlayWorldUI);
}

void Joystick::Hold(const Touch& touch) {
  ShowHint(false);
  _finger = touch.Finger;
  _earlyFinger = -1;
  _base->Object().GetTransform().SetPosition({_start, 0});
  Follow(touch.Position);
}

void Joystick::Follow(const glm::vec2& pixel) {
  const glm::vec2 way = (pixel - Place()) / Reach();
  _value = way / std::max(1.0f, glm::length(way));
  // The hint stays until the player has pulled the stick so far: after a mere tap he does not know yet how to
  // walk.
  constexpr float LeastDrag = 0.25f;
  if (glm::length(_value) > LeastDrag) _isHintDue = false;
  _knob->Object().GetTransform().SetPosition({Place() + _value * Reach(), 0});
}

void Joystick::LetGo() {
  if (_finger < 0) return;
  _finger = -1;
  _value = {0, 0};
  _base->SetPosition(_rest);
  _knob->SetPosition({0, 0});
  if (_isHintDue) ShowHint(true);
}

void Joystick::PlayHint(bool isPlaying) {
  _isHintDue = isPlaying;
  ShowHint(isPlaying);
}

void Joystick::ShowHint(bool isPlaying) {
  _hint.Kill();
  _knob->SetPosition({0, 0});
  _hintFinger->SetActive(isPlaying);
  if (!isPlaying) return;
  _hint = Engine::Sequence()
              .Wait(2)
              .Append(Engine::Animate(*_knob, &Rect::Position, &Rect::SetPosition, glm::vec2(16, 62), 1)
                          .Loops(2, Engine::LoopMode::BackAndForth))
              .Loops(-1)
              .TiedTo(Object());
}

}  // namespace Varnholt::Client
