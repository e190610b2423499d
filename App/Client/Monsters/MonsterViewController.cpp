#include "App/Client/Monsters/MonsterViewController.h"

#include <glm/geometric.hpp>

#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Assets/ResourceManager.h"
#include "App/Client/Camera/CameraSystems.h"
#include "App/Client/Monsters/MonsterWarning.h"
#include "App/Client/Monsters/Projectiles.h"
#include "App/Client/Monsters/UnitStates.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Widgets/HealthBar.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Messages/UnitMessages.h"
#include "Configs/Monsters/MonsterConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Render/Effects/Mark.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// For monsters whose attack hurts the hero for as long as it goes on. The swing begins the attack, and the
// clip tells when it is over.
class DamageDealerMonsterViewController final : public MonsterViewController {
 public:
  using MonsterViewController::MonsterViewController;

 private:
  void OnUpdate() override {
    MonsterViewController::OnUpdate();
    View().Animator().SetBool("IsAttacking", State() == UnitState::Aim || State() == UnitState::Attack);
    if (State() != UnitState::Attack) StopAttackSound();
  }
  void OnMoment(MonsterMoment moment) override {
    switch (moment) {
      case MonsterMoment::SwingStart:
        StopWarning();
        SetState(UnitState::Attack);
        PlaySound(Settings().AttackSoundType);
        break;
      case MonsterMoment::SwingEnd: StopAttackSound(); break;
      case MonsterMoment::AttackFinished: SetState(UnitState::Watching); break;
      default: MonsterViewController::OnMoment(moment); break;
    }
  }
};

// For monsters that aim for a while, hold still for a while, and throw.
class RangeMonsterViewController final : public MonsterViewController {
 public:
  using MonsterViewController::MonsterViewController;

 private:
  void OnUpdate() override {
    const UnitState state = State();
    const double now = GetWorld().GetClock().GameTime();
    if (state != UnitState::Aim && state != UnitState::TargetLocked) {
      _phaseEnd.reset();
    } else if (_phaseEnd && now >= *_phaseEnd) {
      const bool wasAiming = state == UnitState::Aim;
      _phaseEnd.reset();
      if (wasAiming) _phaseEnd = now + TypeConfig().RangedAttackConfig->TargetLockTime;
      SetState(wasAiming ? UnitState::TargetLocked : UnitState::Attack);
    }
    MonsterViewController::OnUpdate();
  }
  void OnMoment(MonsterMoment moment) override {
    switch (moment) {
      case MonsterMoment::AimStart:
        _phaseEnd = GetWorld().GetClock().GameTime() + TypeConfig().RangedAttackConfig->AimTime;
        break;
      case MonsterMoment::Shot:
        StopWarning();
        LaunchProjectile(GetWorld(), Monster(), View().ProjectileParent());
        break;
      default: MonsterViewController::OnMoment(moment); break;
    }
  }

  // When the monster stops aiming or holding still, in game time.
  std::optional<double> _phaseEnd;
};

}  // namespace

std::unique_ptr<MonsterViewController> MonsterViewController::CreateFor(Engine::World& world,
                                                                        Engine::Entity monster,
                                                                        MonsterView& view) {
  switch (world.At<C_MonsterTypeConfig>(monster).TypeConfig->AttackType) {
    case MonsterAttackType::Ranged: return std::make_unique<RangeMonsterViewController>(world, monster, view);
    case MonsterAttackType::Deal:
      return std::make_unique<DamageDealerMonsterViewController>(world, monster, view);
    default: return std::make_unique<MonsterViewController>(world, monster, view);
  }
}

MonsterViewController::MonsterViewController(Engine::World& world, Engine::Entity monster, MonsterView& view)
    : _world(world),
      _monster(monster),
      _typeConfig(world.At<C_MonsterTypeConfig>(monster).TypeConfig),
      _view(view),
      _shownHealth(world.At<C_HealthPoints>(monster).HealthPoints) {
  _moments = view.Happened.Subscribe([this](MonsterMoment moment) { OnMoment(moment); });
  view.Animator().SetFloat("MoveSpeed", _typeConfig->AnimationMoveSpeedMultiplier);
  view.SetTransform(world.At<C_Transform>(monster));
  view.HealthBar().SetData(static_cast<float>(world.At<C_MaxHP>(monster).Value), _shownHealth,
                           world.At<C_Level>(monster).Level);
  FitWarning(view, *_typeConfig);
}

MonsterViewController::~MonsterViewController() {
  ServicesOf(*_world).Need<ResourceManager>().Despawn(_view);
}

void MonsterViewController::OnUpdate() {
  const UnitState state = State();
  _view->SetTransform(_world->At<C_Transform>(_monster));
  Engine::Animator& animator = _view->Animator();
  animator.SetBool("IsWalking", _typeConfig->Speed > 0 &&
                                    (state == UnitState::Returning || state == UnitState::Following));
  animator.SetBool("IsDead", !_world->IsEnabled<C_IsAlive>(_monster));
  animator.SetBool("IsAttacking", state == UnitState::Attack);
  animator.SetBool("IsAim", state == UnitState::Aim);
  animator.SetBool("IsTargetLocked", state == UnitState::TargetLocked);
  animator.SetFloat("AttackSpeed", _world->At<C_InteractionSpeed>(_monster).Value);
  if (!_view->IsDissolverWorking()) {
    if (state == UnitState::Bodiless) _view->Materialize();
    if (state == UnitState::Lost) _view->Dissolve();
  }
  ShowWarning();
  _view->ShowShield(_world->IsEnabled<C_Shield>(_monster));
  ShowHealth();
}

void MonsterViewController::ShowWarning() {
  const UnitState state = State();
  const bool isAttacking =
      state == UnitState::Attack || state == UnitState::Aim || state == UnitState::TargetLocked;
  _hasStruck = _hasStruck && isAttacking;
  const bool isOn = isAttacking && !_hasStruck;
  _view->ShowWarning(isOn);
  if (!isOn || _typeConfig->AttackType == MonsterAttackType::Ranged) return;
  if (Engine::GroundRing* const ring = _view->WarningRing())
    ring->Speed = _world->At<C_InteractionSpeed>(_monster).Value;
}

void MonsterViewController::ShowHealth() {
  const float health = _world->At<C_HealthPoints>(_monster).HealthPoints;
  _view->HealthBar().SetBarVisibility(_world->IsEnabled<C_IsAlive>(_monster) &&
                                      !_world->IsEnabled<C_PeacefulStateTag>(_monster) &&
                                      State() != UnitState::Bodiless && State() != UnitState::Lost);
  _view->HealthBar().SetValue(health);
  _view->HealthBar().OnUpdate();
  if (health == _shownHealth) return;
  if (health > _shownHealth) {
    _view->PlayHeal();
  } else {
    ShowBlow(health <= 0);
  }
  _shownHealth = health;
}

// The player also feels the last blow: the camera gives way with it.
void MonsterViewController::ShowBlow(bool isLast) {
  constexpr float Push = 0.4f, LastPush = 0.8f, CameraKick = 0.2f;
  const glm::vec3 hero = _world->At<C_Transform>(_world->SingleEntity<C_HeroTag>()).Position;
  const glm::vec3 way = _world->At<C_Transform>(_monster).Position - hero;
  const glm::vec3 direction = way == glm::vec3(0) ? way : glm::normalize(way);
  _view->PlayHit(direction * (isLast ? LastPush : Push), isLast);
  if (isLast) KickCamera(*_world, direction * CameraKick);
}

void MonsterViewController::OnMoment(MonsterMoment moment) {
  switch (moment) {
    case MonsterMoment::DeathStarted: PlaySound(Settings().DeathSoundType); break;
    case MonsterMoment::DeathFinished: _view->Dissolve(); break;
    case MonsterMoment::Dissolved: OnDissolved(); break;
    case MonsterMoment::Materialized: OnMaterialized(); break;
    // A slowed monster may begin its next blow as soon as one has ended.
    case MonsterMoment::SwingStart: _hasStruck = false; break;
    case MonsterMoment::Hit:
      StopWarning();
      _world->Enable<C_HitTag>(_monster);
      break;
    case MonsterMoment::SwingEnd: SetState(UnitState::Watching); break;
    case MonsterMoment::AttackSound: PlaySound(Settings().AttackSoundType); break;
    default: break;
  }
}

UnitState MonsterViewController::State() const {
  return _world->At<C_UnitState>(_monster).State;
}
void MonsterViewController::SetState(UnitState state) {
  SetUnitState(*_world, _monster, state);
}

const MonsterViewSettings& MonsterViewController::Settings() const {
  const GameSettings& settings = ServicesOf(*_world).Need<SettingsManager>().GetGameSettings();
  return settings.MonstersSettings.GetMonsterViewSettings(_typeConfig->Type);
}
void MonsterViewController::PlaySound(SoundType sound) {
  // The settings name none. This one is the map's music.
  if (sound == SoundType::Background) return;
  ServicesOf(*_world).Need<SoundManager>().PlaySound(sound, SoundId(), &_view->Object());
}
void MonsterViewController::StopAttackSound() {
  ServicesOf(*_world).Need<SoundManager>().StopSoundsByType(Settings().AttackSoundType, SoundId());
}
std::string MonsterViewController::SoundId() const {
  return std::to_string(_world->At<C_EntityId>(_monster).EntityId);
}

void MonsterViewController::OnDissolved() {
  if (State() == UnitState::Lost) return PutHome(*_world, _monster);
  _world->Enable<C_CanRespawn>(_monster);
  if (_world->At<C_MonsterConfig>(_monster).Config->HasOnlyOneLife) return;
  SendToOtherSide(*_world, UnitSetCanRespawnNetworkMessage{_world->At<C_EntityId>(_monster).EntityId, true});
}

void MonsterViewController::OnMaterialized() {
  SetState(UnitState::Idle);
  if (_world->Has<C_LockableShowState_Appearing>(_monster)) {
    _world->Remove<C_LockableShowState_Appearing>(_monster);
    _world->Add<C_LockableShowState_Shown>(_monster);
  }
  _world->Enable<CS_Collider>(_monster);
}

}  // namespace Varnholt::Client
