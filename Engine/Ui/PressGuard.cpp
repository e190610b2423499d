#include "Engine/Ui/PressGuard.h"

#include <algorithm>
#include <utility>

#include "Engine/App/Application.h"
#include "Engine/Ui/Button.h"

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
  _restUntil = std::max(_restUntil, Now() + seconds);
}

void PressGuard::BeginAnew() {
  _sameSince = Now();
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
  double knownSince = Interface().GetRecentTargets().PressedSince(pixel, _button, now);
  double restUntil = 0;
  VisitTogether([&](const PressGuard& guard) {
    knownSince = std::max(knownSince, guard._sameSince);
    restUntil = std::max(restUntil, guard._restUntil);
  });
  const double wait = std::max(knownSince + SeenTime, restUntil) - now;
  if (wait <= 0 || restUntil > now || pointers.HasJustTappedAnother(_button, pixel)) WantRest(SeenTime);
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
