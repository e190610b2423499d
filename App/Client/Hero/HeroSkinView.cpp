#include "App/Client/Hero/HeroSkinView.h"

#include "Engine/Motion/AnimatorNames.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(HeroSkinView,
                        .Callable<&HeroSkinView::OnSwingStart>("SwingStartAnimationTriggerCallback")
                            .Callable<&HeroSkinView::OnHit>("HitAnimationTriggerCallback")
                            .Callable<&HeroSkinView::Ignore>("SwingEndAnimationTriggerCallback")
                            .Callable<&HeroSkinView::Ignore>("DeathEndAnimationTriggerCallback")
                            .Callable<&HeroSkinView::OnSwingSound>("SwingSoundStartTriggerCallback")
                            .Callable<&HeroSkinView::OnStep>("StepSoundAnimationTriggerCallback"),
                        _animator, _dissolve, _toolParent);

namespace {

const bool heroSkinViewHasNames = Engine::RegisterAnimatorNames<HeroSkinView>(
    {"_animator",
     {"IsRun", "IsDead", "IsActiveStance", "IsAfterHit", "HasAttackableEntitiesInFOV",
      "HasAttackableEntitiesInFOVForCurrentTool", "MoveSpeedMultiplier", "AttackSpeedMultiplier"},
     {"MeleeAttackStart", "MeleeAttackEnd"}});

}  // namespace

void HeroSkinView::OnDespawned() {
  // The effect ends without telling anybody, because the skin is no longer the hero's.
  _dissolve->MaterializeNow();
  MonoPoolableObject::OnDespawned();
}

}  // namespace Varnholt::Client
