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
// Slower, so that nothing is seen of it when the finger only begins to scroll.
constexpr double PalingTime = 0.12;

Tween Sink(Slab& slab, float depth, double seconds) {
  return Animate(slab, &Slab::Sinking, &Slab::SetSinking, depth, seconds);
}

// The same for a touch that came too early.
Tween Wait(Slab& slab, float depth, double seconds) {
  return Animate(slab, &Slab::Sinking, &Slab::SetWaiting, depth, seconds);
}

// Visits the button with all weighty ones that lie on it or below it.
template <class Action>
void VisitTogether(const Button& button, const Action& action) {
  const SceneObject* outermost = &button.Object();
  for (const SceneObject* at = outermost->Parent(); at; at = at->Parent()) {
    const Button* const below = at->Find<Button>();
    if (below && below->IsWeighty()) outermost = at;
  }
  outermost->VisitTree<Button>([&](Button& other) {
    if (other.IsWeighty() && other.IsActive()) action(other);
  });
}

}  // namespace

DESCRIBE_COMPONENT(Button, _clicked, _isInteractable, _isBackButton, _isWeighty);

void Button::OnCreated() {
  if (Slab* const slab = Object().Find<Slab>()) slab->SetDisabled(!_isInteractable);
}

void Button::OnEnabled() {
  ListedComponent::OnEnabled();
  _sameSince = Application::Current().GetClock().GameTime();
  _rest = 0;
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
  if (isTouched && _rest > 0) _sameSince = now;
  if (now - _sameSince >= _rest) _rest = 0;
}

void Button::WantRest(double seconds) {
  _rest = seconds;
  _sameSince = Application::Current().GetClock().GameTime();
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
  const double now = application.GetClock().GameTime();
  const double seenFrom = interface.GetRecentTargets().PressedSince(pointer.Position, *this, now) + SeenTime;
  const bool isOtherTouched = std::ranges::any_of(AllActive(), [&](const Button* button) {
    return button->IsWeighty() && interface.GetPointers().IsTouched(*button);
  });
  if (std::max(KnownFrom(), seenFrom) <= now && !isOtherTouched) {
    WantRest(SeenTime);
    return true;
  }
  if (interface.GetPointers().IsTappingOn(*this, pointer.Position)) _rest = std::max(_rest, SeenTime);
  VisitTogether(*this, [&](Button& button) { button.Watch(now, true); });
  ShowWait(std::max(KnownFrom(), seenFrom) - now);
  return false;
}

double Button::KnownFrom() const {
  double from = 0;
  VisitTogether(*this, [&](const Button& button) {
    from = std::max(from, button._sameSince + std::max(SeenTime, button._rest));
  });
  return from;
}

void Button::OnSlid() {
  if (!_isWeighty) return;
  BeginAnew();
  Slab* const slab = Object().Find<Slab>();
  if (!slab || !slab->IsWaiting()) return;
  KillTweensOf(*slab);
  Wait(*slab, 0, RisingTime);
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
  RunCalls(_clicked);
  Clicked.Publish();
}

}  // namespace Engine
