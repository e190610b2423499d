#include "Engine/Ui/Button.h"

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Slab.h"

namespace Engine {
namespace {

constexpr double SinkingTime = 0.06, RisingTime = 0.16;

Tween Sink(Slab& slab, float depth, double seconds) {
  return Animate(slab, &Slab::Sinking, &Slab::SetSinking, depth, seconds);
}

}  // namespace

DESCRIBE_COMPONENT(Button, _clicked, _isInteractable, _isBackButton);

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
  RunCalls(_clicked);
  Clicked.Publish();
}

}  // namespace Engine
