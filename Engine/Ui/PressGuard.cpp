#include "Engine/Ui/PressGuard.h"

#include <algorithm>
#include <utility>

#include "Engine/App/Application.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Slab.h"

namespace Engine {
namespace {

double Now() {
  return Application::Current().GetClock().GameTime();
}

UserInterface& Interface() {
  return Application::Current().GetInterface();
}

}  // namespace

void PressGuard::SetDeal(std::string deal) {
  if (deal == _deal) return;
  _deal = std::move(deal);
  BeginAnew();
}

void PressGuard::WantRest(double seconds) {
  _rest = seconds;
  _sameSince = Now();
}

void PressGuard::BeginAnew() {
  _sameSince = Now();
  Interface().GetPointers().LetGo(_button);
}

void PressGuard::Disturb() {
  if (_rest > 0) _sameSince = Now();
}

bool PressGuard::Watch() {
  const Pointers& pointers = Interface().GetPointers();
  const bool hasSlid = pointers.HasSlidOn(_button);
  const bool couldAct = std::exchange(_couldAct, _button.CanAct());
  if (couldAct != _couldAct || hasSlid) BeginAnew();
  if (pointers.IsTouched(_button)) Disturb();
  if (Now() - _sameSince >= _rest) _rest = 0;
  return hasSlid;
}

double PressGuard::Touch(const glm::vec2& pixel) {
  const Pointers& pointers = Interface().GetPointers();
  const double now = Now();
  const double seenFrom = Interface().GetRecentTargets().PressedSince(pixel, _button, now) + SeenTime;
  const bool isOtherTouched = std::ranges::any_of(Button::AllActive(), [&](const Button* button) {
    return button->IsWeighty() && button->Object().Find<Slab>() && pointers.IsTouched(*button);
  });
  if (std::max(KnownFrom(), seenFrom) <= now && !isOtherTouched) {
    WantRest(SeenTime);
    return 0;
  }
  if (pointers.WasLastOnAnother(_button, pixel)) _rest = std::max(_rest, SeenTime);
  VisitTogether([](PressGuard& guard) { guard.Disturb(); });
  return isOtherTouched ? SeenTime : std::max(KnownFrom(), seenFrom) - now;
}

double PressGuard::KnownFrom() const {
  double from = 0;
  VisitTogether([&](const PressGuard& guard) {
    from = std::max(from, guard._sameSince + std::max(SeenTime, guard._rest));
  });
  return from;
}

template <class Action>
void PressGuard::VisitTogether(const Action& action) const {
  const SceneObject* outermost = &_button.Object();
  for (const SceneObject* at = outermost->Parent(); at; at = at->Parent()) {
    const Button* const below = at->Find<Button>();
    if (below && below->IsWeighty()) outermost = at;
  }
  outermost->VisitTree<Button>([&](Button& button) {
    if (button.IsWeighty() && button.IsActive()) action(button._guard);
  });
}

}  // namespace Engine
