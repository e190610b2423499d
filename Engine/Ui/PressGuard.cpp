#include "Engine/Ui/PressGuard.h"

#include <algorithm>
#include <utility>

#include "Engine/App/Application.h"
#include "Engine/Ui/Button.h"

namespace Engine {
namespace {

// How long somebody who only taps on takes to notice the button.
constexpr double NoticeTime = 0.9;
// What lies at least between the touches of somebody who presses it again and again.
constexpr double RestTime = 0.4;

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
  _restUntil = std::max(_restUntil, Now() + seconds);
}

void PressGuard::BeginAnew() {
  _knownFrom = std::max(_knownFrom, Now() + SeenTime);
  Interface().GetPointers().LetGo(_button);
}

bool PressGuard::Watch() {
  const bool hasSlid = Interface().GetPointers().HasSlidOn(_button);
  const bool couldAct = std::exchange(_couldAct, _button.CanAct());
  if (couldAct != _couldAct || hasSlid) BeginAnew();
  return hasSlid;
}

double PressGuard::Touch(const glm::vec2& pixel) {
  Pointers& pointers = Interface().GetPointers();
  const double now = Now();
  double knownFrom = Interface().GetRecentTargets().PressedSince(pixel, _button, now) + SeenTime;
  if (knownFrom > now && pointers.HasJustTappedAnother(_button, pixel)) _knownFrom = now + NoticeTime;
  double restUntil = 0;
  VisitTogether([&](const PressGuard& guard) {
    knownFrom = std::max(knownFrom, guard._knownFrom);
    restUntil = std::max(restUntil, guard._restUntil);
  });
  const double wait = std::max(knownFrom, restUntil) - now;
  if (wait <= 0 || restUntil > now) WantRest(RestTime);
  if (wait > 0) return std::max(wait, _restUntil - now);
  for (const Button* const button : Button::AllActive()) {
    if (button->IsWeighty()) pointers.LetGo(*button);
  }
  return 0;
}

template <class Action>
void PressGuard::VisitTogether(const Action& action) const {
  const SceneObject* outermost = &_button.Object();
  for (const SceneObject* at = outermost->Parent(); at; at = at->Parent()) {
    const Button* const around = at->Find<Button>();
    if (around && around->IsWeighty()) outermost = at;
  }
  outermost->VisitTree<Button>([&](Button& button) {
    if (button.IsWeighty() && button.IsActive()) action(button._guard);
  });
}

}  // namespace Engine
