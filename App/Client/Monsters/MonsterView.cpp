#include "App/Client/Monsters/MonsterView.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Effects/EffectView.h"
#include "App/Client/Effects/HitReaction.h"
#include "App/Client/Widgets/HealthBar.h"
#include "Engine/Motion/AnimatorNames.h"
#include "Engine/Render/Effects/Mark.h"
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
        .Callable<&MonsterView::Tell<Moment::AttackFinished>>("OnAttackFinished")
        .Optional("_attackEffect")
        .Optional("_shield"),
    _animator, _dissolve, _worldPopupPosition, _resourceAnimationPosition, _projectileParent,
    _healEffectParent, _hitEffectParent, _healthBar, _hitReaction, _healEffect, _takenHitEffect,
    _lastHitEffect, _warning, _attackEffect, _shield);

namespace {

const bool monsterViewHasNames = Engine::RegisterAnimatorNames<MonsterView>(
    {"_animator",
     {"IsWalking", "IsDead", "IsAttacking", "IsAim", "IsTargetLocked", "MoveSpeed", "AttackSpeed"}});

}  // namespace

void MonsterView::OnSpawned() {
  MonoPoolableObject::OnSpawned();
  _dissolve->MaterializeNow();
  _isDissolverWorking = false;
  _warning->SetActive(false);
  if (_attackEffect) _attackEffect->SetActive(false);
  if (_shield) _shield->SetActive(false);
  _isShieldUp = false;
}

void MonsterView::Tell(MonsterMoment moment) {
  const bool isSwingOver = moment == MonsterMoment::SwingEnd || moment == MonsterMoment::DeathStarted;
  if (_attackEffect && (isSwingOver || moment == MonsterMoment::SwingStart))
    _attackEffect->SetActive(!isSwingOver);
  Happened.Publish(moment);
}

void MonsterView::SetTransform(const Common::C_Transform& transform) {
  Object().GetTransform().SetPosition(transform.Position + _hitReaction->Shift());
  Object().GetTransform().SetRotation(transform.Rotation);
}

void MonsterView::PlayHeal() {
  if (_healEffect) EffectView::Play(*_healEffect, *_healEffectParent);
}

void MonsterView::PlayHit(const glm::vec3& push, bool isLast) {
  _hitReaction->Play(push);
  if (const auto& effect = isLast ? _lastHitEffect : _takenHitEffect)
    EffectView::Play(*effect, *_hitEffectParent);
}

void MonsterView::ShowWarning(bool isOn) {
  _warning->SetActive(isOn);
}

Engine::GroundRing* MonsterView::WarningRing() const {
  return _warning->Find<Engine::GroundRing>();
}

void MonsterView::ShowShield(bool isUp) {
  using enum Common::StandardAnimationType;
  if (!_shield || _isShieldUp == isUp) return;
  _isShieldUp = isUp;
  _shield->SetActive(true);
  Common::ManagerFactory::Get<StandardAnimationManager>().PlayStandardAnimationByType(
      isUp ? DefaultScaleIn : DefaultScaleOut, *_shield,
      [this, isUp, binding = Binding()] {
        if (binding) _shield->SetActive(isUp);
      },
      StandardAnimationManager::WhenStopped::Complete);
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
  Tell(moment);
}

}  // namespace Varnholt::Client
