#include "Engine/Ui/Button.h"

#include <algorithm>
#include <utility>

#include "Engine/App/Application.h"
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

DESCRIBE_COMPONENT(Button, _clicked, _isInteractable, _isBackButton, _isWeighty);

void Button::OnCreated() {
  if (Slab* const slab = Object().Find<Slab>()) slab->SetDisabled(!_isInteractable);
}

void Button::OnEnabled() {
  ListedComponent::OnEnabled();
  _sameSince = Application::Current().GetClock().GameTime();
}

void Button::SetInteractable(bool isInteractable) {
  _isInteractable = isInteractable;
  if (Slab* const slab = Object().Find<Slab>()) slab->SetDisabled(!isInteractable);
}

bool Button::CanAct() const {
  return _isInteractable && CanvasGroup::IsInteractable(Object());
}

void Button::SetDeal(std::string deal) {
  if (deal == _deal) return;
  _deal = std::move(deal);
  BeginAnew();
}

void Button::Watch(double now, bool isTouched) {
  if (std::exchange(_couldAct, CanAct()) != _couldAct) BeginAnew();
  if (isTouched) _sameSince = now;
}

void Button::BeginAnew() {
  Application& application = Application::Current();
  _sameSince = application.GetClock().GameTime();
  application.GetInterface().GetPointers().LetGo(*this);
}

bool Button::TakesPress(const Pointer& pointer) {
  if (!_isWeighty) return true;
  Application& application = Application::Current();
  UserInterface& interface = application.GetInterface();
  const double now = application.GetClock().GameTime(), since = now - SeenTime;
  const bool wasSeen = SameSince() <= since && !interface.GetPointers().IsTouched(*this) &&
                       interface.GetRecentTargets().WasAt(pointer.Position, *this, since);
  _sameSince = now;
  return wasSeen;
}

double Button::SameSince() const {
  const SceneObject* outermost = &Object();
  for (const SceneObject* at = Object().Parent(); at; at = at->Parent()) {
    const Button* const button = at->Find<Button>();
    if (button && button->_isWeighty) outermost = at;
  }
  double latest = 0;
  outermost->VisitTree<Button>([&](const Button& button) {
    if (button._isWeighty && button.IsActive()) latest = std::max(latest, button._sameSince);
  });
  return latest;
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
