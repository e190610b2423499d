/*
 * Turns the state that its caller passes in with each frame into position, rotation and animator
 * flags, and turns callbacks from the animation clips into sounds and the Hit signal. Callbacks
 * that need no answer are still registered, bound to an empty method.
 */
#include "Main/TestScene/TestHero.h"

#include "Engine/App/Application.h"
#include "Engine/Motion/AnimatorNames.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt {

using Engine::AudioSource;

DESCRIBE_COMPONENT_WITH(TestHero,
                        .Callable<&TestHero::OnStep>("StepSoundAnimationTriggerCallback")
                            .Callable<&TestHero::OnSwing>("SwingSoundStartTriggerCallback")
                            .Callable<&TestHero::OnHit>("HitAnimationTriggerCallback")
                            .Callable<&TestHero::Ignore>("SwingStartAnimationTriggerCallback")
                            .Callable<&TestHero::Ignore>("SwingEndAnimationTriggerCallback")
                            .Callable<&TestHero::Ignore>("DeathEndAnimationTriggerCallback"),
                        _animator, _swing, _steps);

namespace {

// Initialised before main runs. The names must match those that Show passes to SetBool.
const bool testHeroHasNames = Engine::RegisterAnimatorNames<TestHero>(
    {"_animator", {"IsRun", "HasAttackableEntitiesInFOVForCurrentTool"}});

}  // namespace

void TestHero::Show(const glm::vec2& place, bool isWalking, bool isSwinging) {
  // A place on the ground has two coordinates: its y becomes the scene's z, and the height stays
  // 0.
  Object().GetTransform().SetPosition({place.x, 0, place.y});
  _animator->SetBool("IsRun", isWalking);
  _animator->SetBool("HasAttackableEntitiesInFOVForCurrentTool", isSwinging);
}

void TestHero::TurnTo(const glm::vec2& direction) {
  Engine::Transform& transform = Object().GetTransform();
  const std::optional<glm::quat> goal = Engine::LookRotation({direction.x, 0, direction.y});
  // Without a direction to look in, the hero keeps the way he faces.
  if (!goal) return;
  const double seconds = Engine::Application::Current().GetClock().FrameTime();
  // Covers a part of the remaining turn: at 60 frames a second 14 / 60, about 0.23. The limit of 1
  // keeps frames longer than 1/14 second from turning past the goal.
  transform.SetRotation(
      glm::slerp(transform.Rotation(), *goal, std::min(1.0f, static_cast<float>(seconds) * 14)));
}

void TestHero::OnStep() {
  // Goes round the step sounds in order. There must be at least one, as the count is divided by
  // their number.
  _steps[_stepCount++ % _steps.size()]->Play();
}

}  // namespace Varnholt
