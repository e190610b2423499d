/*
 * Sets the same trigger on all animators, waits a random time between the two periods and starts
 * over.
 */
#include "App/Client/Animations/IdleAnimationController.h"

#include "Engine/App/Application.h"
#include "Engine/Motion/Animator.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(IdleAnimationController, _animators, _shortestPeriod, _longestPeriod);

Engine::Routine IdleAnimationController::ChangeAnimations() {
  for (;;) {
    for (const auto& animator : _animators) animator->SetTrigger("ChangeAnimation");
    // Drawn anew for each round; with both periods at 5 the wait is 5 seconds.
    co_await Engine::Seconds(
        Engine::Application::Current().GetLookChance().Range(_shortestPeriod, _longestPeriod));
  }
}

}  // namespace Varnholt::Client
