#include "App/Client/Monsters/MonsterView.h"

#include "App/Client/Effects/EffectView.h"
#include "Engine/Motion/AnimatorNames.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Scene/SceneObject.h"

namespace Varnholt::Client {

using Moment = MonsterMoment;

DESCRIBE_COMPONENT_WITH(
    MonsterView,
    .Callable<&MonsterView::Tell<Moment::DeathStarted>>("OnDeathAnimationStarted")
        .Callable<&MonsterView::Tell<Moment::DeathFinished>>("OnDeathAnimationFinished")
        .Callable<&MonsterView::Tell<Moment::SwingStart>>("SwingStartAnimationTriggerCallback")
        .Callable<&MonsterView::Tell<Moment::Hit>>("HitAnimationTriggerCallback")
        .Callable<&MonsterView::Tell<Moment::Shot>>("ShotTriggerCallback")
        .Callable<&MonsterView::Tell<Moment::SwingEnd>>("SwingEndAnimationTriggerCallback")
        .Callable<&MonsterView::Tell<Moment::AimStart>>("AimStartTriggerCallback")
        .Callable<&MonsterView::Tell<Moment::AttackSound>>("AttackSoundTriggerCallback")
        .Callable<&MonsterView::Tell<Moment::AttackFinished>>("OnAttackFinished"),
    _animator, _dissolve, _worldPopupPosition, _resourceAnimationPosition, _projectileParent, _healEffect,
    _takenHitEffect);

namespace {

const bool hasNames = Engine::RegisterAnimatorNames<MonsterView>(
    {"_animator",
     {"IsWalking", "IsDead", "IsAttacking", "IsAim", "IsTargetLocked", "MoveSpeed", "AttackSpeed"}});

}  // namespace

void MonsterView::OnSpawned() {
  MonoPoolableObject::OnSpawned();
  _dissolve->MaterializeNow();
  _isDissolverWorking = false;
}

void MonsterView::SetTransform(const Common::C_Transform& transform) {
  Object().GetTransform().SetPosition(transform.Position);
  Object().GetTransform().SetRotation(transform.Rotation);
}

void MonsterView::PlayHeal() {
  if (_healEffect) EffectView::Play(*_healEffect, *_resourceAnimationPosition);
}

void MonsterView::PlayHit() {
  if (_takenHitEffect) EffectView::Play(*_takenHitEffect, *_resourceAnimationPosition);
}

void MonsterView::Materialize() {
  Object().SetActive(true);
  _isDissolverWorking = true;
  _dissolve->Materialize([this, binding = Binding()] {
    if (binding) Finish(MonsterMoment::Materialized);
  });
}

void MonsterView::Dissolve() {
  _isDissolverWorking = true;
  _dissolve->Dissolve([this, binding = Binding()] {
    if (!binding) return;
    Object().SetActive(false);
    Finish(MonsterMoment::Dissolved);
  });
}

void MonsterView::Finish(MonsterMoment moment) {
  _isDissolverWorking = false;
  Happened.Publish(moment);
}

}  // namespace Varnholt::Client
