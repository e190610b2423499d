#include "Engine/Ui/Button.h"

#include <algorithm>

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Slab.h"

namespace Engine {
namespace {

constexpr double SinkingTime = 0.06, RisingTime = 0.16;
// Slower, so that nothing is seen of it when the finger only begins to scroll.
constexpr double PalingTime = 0.12;

Tween Sink(Slab& slab, float depth, double seconds) {
  return Animate(slab, &Slab::Sinking, &Slab::SetSinking, depth, seconds);
}

// The same for a touch that came too early.
Tween Wait(Slab& slab, float depth, double seconds) {
  return Animate(slab, &Slab::Sinking, &Slab::SetWaiting, depth, seconds);
}

}  // namespace

DESCRIBE_COMPONENT(Button, _clicked, _isInteractable, _isBackButton, _isWeighty);

void Button::OnCreated() {
  if (Slab* const slab = Object().Find<Slab>()) slab->SetDisabled(!_isInteractable);
}

void Button::SetInteractable(bool isInteractable) {
  _isInteractable = isInteractable;
  if (Slab* const slab = Object().Find<Slab>()) slab->SetDisabled(!isInteractable);
}

bool Button::CanAct() const {
  return _isInteractable && CanvasGroup::IsInteractable(Object());
}

void Button::Watch() {
  if (!_guard.Watch()) return;
  // He steers or scrolls, and waits for nothing.
  Slab* const slab = Object().Find<Slab>();
  if (!slab || !slab->IsWaiting()) return;
  KillTweensOf(*slab);
  Wait(*slab, 0, RisingTime);
}

bool Button::TakesPress(const Pointer& pointer) {
  const double wait = _isWeighty ? _guard.Touch(pointer.Position) : 0;
  if (wait > 0) ShowWait(wait);
  return wait == 0;
}

void Button::ShowWait(double seconds) {
  Slab* const slab = Object().Find<Slab>();
  if (!slab || !CanAct()) return;
  KillTweensOf(*slab);
  Sequence()
      .Append(Wait(*slab, 1, PalingTime).Ease(Ease::InQuad))
      .Append(Wait(*slab, 0, std::max(seconds - PalingTime, RisingTime)).Ease(Ease::InQuad));
}

void Button::OnPressed(const Pointer&) {
  Slab* const slab = Object().Find<Slab>();
  if (!slab || !CanAct()) return;
  KillTweensOf(*slab);
  Sink(*slab, 1, SinkingTime);
}

void Button::OnReleased(const Pointer&) {
  Slab* const slab = Object().Find<Slab>();
  if (!slab || (slab->Sinking() == 0 && !HasTweens(*slab))) return;
  // The button sinks all the way even after a quick tap, so that the player sees it.
  KillTweensOf(*slab);
  Sequence()
      .Append(Sink(*slab, 1, SinkingTime * (1 - slab->Sinking())))
      .Append(Sink(*slab, 0, RisingTime).Ease(Ease::OutBack));
}

void Button::OnClicked(const Pointer&) {
  if (!CanAct()) return Refused.Publish();
  // However long the press was, a finger that trembles as it leaves does not press again.
  constexpr double Trembling = 0.15;
  _guard.WantRest(Trembling);
  RunCalls(_clicked);
  Clicked.Publish();
}

}  // namespace Engine
