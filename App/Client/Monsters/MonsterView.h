#pragma once

#include "Engine/Assets/AssetRef.h"
#include "Engine/Core/Signal.h"
#include "Engine/Motion/Animator.h"
#include "Engine/Motion/DissolveEffect.h"
#include "KW/Pooling/MonoPoolableObject.h"
#include "Vocabulary/C_Transform.h"

namespace Engine {
class GroundRing;
class Prefab;
}  // namespace Engine

namespace Varnholt::Client {

class HealthBar;
class HitReaction;

// What the rules hear of a monster's clips, and of its coming and going.
enum class MonsterMoment {
  DeathStarted,
  DeathFinished,
  Dissolved,
  Materialized,
  SwingStart,
  Hit,
  Shot,
  SwingEnd,
  AimStart,
  AttackSound,
  AttackFinished
};

// A monster as it is seen. It decides nothing: its MonsterViewController tells it what to show.
class MonsterView final : public KW::MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  Engine::Signal<MonsterMoment> Happened{"Monster moment"};

  void OnSpawned() override;

  Engine::Animator& Animator() const { return *_animator; }
  // Where numbers rise, and where loot flies out.
  Engine::SceneObject& WorldPopupPosition() const { return *_worldPopupPosition; }
  Engine::SceneObject& ResourceAnimationPosition() const { return *_resourceAnimationPosition; }
  Client::HealthBar& HealthBar() const { return *_healthBar; }
  // Where shots begin.
  Engine::SceneObject& ProjectileParent() const { return *_projectileParent; }

  void SetTransform(const Common::C_Transform& transform);
  void PlayHeal();
  // `push` tells whither the blow throws the monster, and how far.
  void PlayHit(const glm::vec3& push, bool isLast);
  // Shows where the next blow will land.
  void ShowWarning(bool isOn);
  // Null for a monster that warns in another way.
  Engine::GroundRing* WarningRing() const;
  // Does nothing for monsters that never have a shield.
  void ShowShield(bool isUp);

  // The monster comes out of nothing, and vanishes again.
  void Materialize();
  void Dissolve();
  bool IsDissolverWorking() const { return _isDissolverWorking; }

 private:
  template <MonsterMoment Moment>
  void Tell() {
    Tell(Moment);
  }
  void Tell(MonsterMoment moment);
  void Finish(MonsterMoment moment);

  Engine::Ref<Engine::Animator> _animator;
  Engine::Ref<Engine::DissolveEffect> _dissolve;
  Engine::Ref<Engine::SceneObject> _worldPopupPosition, _resourceAnimationPosition, _projectileParent;
  Engine::Ref<Engine::SceneObject> _healEffectParent, _hitEffectParent;
  Engine::Ref<Client::HealthBar> _healthBar;
  Engine::Ref<HitReaction> _hitReaction;
  Engine::AssetRef<Engine::Prefab> _healEffect, _takenHitEffect, _lastHitEffect;
  // `_attackEffect` lasts from the start of a swing to its end.
  Engine::Ref<Engine::SceneObject> _warning, _attackEffect, _shield;
  bool _isDissolverWorking = false;
  bool _isShieldUp = false;
};

}  // namespace Varnholt::Client
