#include <algorithm>
#include <glm/geometric.hpp>

#include "App/Client/Monsters/MonsterRules.h"
#include "App/Client/Monsters/UnitStates.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Monsters/MonsterConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Scene/Transform.h"
#include "Vocabulary/ColliderOverlaps.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

using Engine::Entity;

namespace {

// How near to its home a monster has come, and when, in game time.
struct C_WayHome {
  float Distance = 0;
  double Time = 0;
};

}  // namespace

// Where the hero stands, as each monster sees it. None sees a hero who is dead or busy, and a monster
// that makes peace in the middle of a fight goes home.
class S_HeroRelativeMonsterRangesCalculation final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    const Entity hero = world.SingleEntity<C_HeroTag>();
    const bool isSafe = !world.IsEnabled<C_IsAlive>(hero) || world.IsEnabled<C_IsBusy>(hero);
    const ColliderData body = world.At<CS_Collider>(hero).at(0).Collider;
    for (auto [monster, attention, state, transform, flags, type] :
         world
             .Query<const C_AttentionRange, const C_MonsterState, const C_Transform, C_InRangeFlags,
                    const C_MonsterTypeConfig>()
             .With<C_MonsterTag, C_LockableShowState_Shown, C_IsAlive>()) {
      if (state.State == MonsterState::Hidden) continue;
      const glm::vec3& place = transform.Position;
      const auto isWithin = [&](float range) {
        return DoCirclesOverlap(place, range, body.Transform.Position, body.WidthOrRadius);
      };
      const bool isPeaceful = world.IsEnabled<C_PeacefulStateTag>(monster);
      flags.IsInAttentionLoseRange =
          !isSafe && !isPeaceful && isWithin(std::max(type.TypeConfig->AttentionLoseRange, attention.Value));
      flags.IsInAttentionRange = flags.IsInAttentionLoseRange && isWithin(attention.Value);
      flags.IsInAttackRange = flags.IsInAttentionRange && isWithin(type.TypeConfig->AttackDistance);
    }
  }
};

// One monster's next decision. Its clips decide the rest: when a blow lands, and when an attack is over.
//
//   Idle -> Following -> attack -> Watching -> attack ...
//             ^   |                   |
//             |   +--> Returning <----+
//             +-----------+  -> Idle, or Lost
class MonsterBehaviour : public Engine::System {
 protected:
  // `attack` is the state in which these monsters begin an attack.
  explicit MonsterBehaviour(UnitState attack) : _attack(attack) {}

  void Decide(Entity monster) {
    Engine::World& world = GetWorld();
    C_UnitState& state = world.At<C_UnitState>(monster);
    state.ProcessState = ProcessState::InProcess;
    const C_InRangeFlags& hero = world.At<C_InRangeFlags>(monster);
    const bool mustRest = world.IsEnabled<C_AttackCooldown>(monster);
    switch (state.State) {
      case UnitState::Idle:
        if (hero.IsInAttentionRange) Follow(monster);
        break;
      case UnitState::Following:
        if (!hero.IsInAttentionLoseRange) {
          GoHome(monster);
        } else if (!hero.IsInAttackRange) {
          Follow(monster);
        } else if (mustRest) {
          Stop(monster, UnitState::Watching);
        } else {
          Attack(monster);
        }
        break;
      case UnitState::Watching:
        if (hero.IsInAttackRange) {
          FaceHero(monster);
          if (!mustRest) Attack(monster);
        } else if (hero.IsInAttentionLoseRange) {
          Follow(monster);
        } else {
          GoHome(monster);
        }
        break;
      case UnitState::Returning:
        if (hero.IsInAttentionRange) {
          Follow(monster);
        } else if (IsHome(monster)) {
          Turn(monster, world.At<C_MonsterConfig>(monster).Config->Rotation());
          Stop(monster, UnitState::Idle);
        } else if (IsLost(monster)) {
          world.Enable<CS_Collider>(monster, false);
          Stop(monster, UnitState::Lost);
        }
        break;
      case UnitState::Aim:
      case UnitState::TargetLocked: OnAim(monster, state.State); break;
      default: break;
    }
  }

  virtual void OnAim(Entity /*monster*/, UnitState /*state*/) {}
  virtual bool CanTurn(Entity monster) const {
    return GetWorld().At<C_MonsterTypeConfig>(monster).TypeConfig->RotationSpeed != 0;
  }

  void FaceHero(Entity monster) {
    const glm::vec3 way = HeroPlace() - GetWorld().At<C_Transform>(monster).Position;
    if (const std::optional<glm::quat> rotation = Engine::LookRotation(way)) Turn(monster, *rotation);
  }

 private:
  glm::vec3 HeroPlace() const {
    return GetWorld().At<C_Transform>(GetWorld().SingleEntity<C_HeroTag>()).Position;
  }

  void Turn(Entity monster, const glm::quat& rotation) {
    if (!CanTurn(monster)) return;
    GetWorld().At<C_Transform>(monster).Rotation = rotation;
    if (auto* const zones = GetWorld().Get<CS_InteractableColliders>(monster)) {
      for (CS_InteractableColliders& zone : *zones) zone.Collider.Transform.Rotation = rotation;
    }
  }

  // Monsters walk on the ground, whatever the height of their place.
  float DistanceFromHome(Entity monster) const {
    const glm::vec3 way = GetWorld().At<C_MonsterConfig>(monster).Config->Position() -
                          GetWorld().At<C_Transform>(monster).Position;
    return glm::length(glm::vec2(way.x, way.z));
  }
  bool IsHome(Entity monster) const {
    constexpr float Tolerance = 0.1f;
    return DistanceFromHome(monster) <= Tolerance;
  }

  // A monster that was led far away may find no way back.
  bool IsLost(Entity monster) {
    constexpr float Step = 0.5f;
    constexpr double Patience = 4;
    const float distance = DistanceFromHome(monster);
    const double now = GetClock().GameTime();
    C_WayHome& way = GetWorld().At<C_WayHome>(monster);
    if (distance < way.Distance - Step) way = {distance, now};
    return now - way.Time > Patience;
  }

  void WalkTo(Entity monster, const glm::vec3& place, UnitState state) {
    GetWorld().At<C_TargetPosition>(monster).Position = place;
    GetWorld().Enable<C_TargetPosition>(monster);
    ChangeUnitState(GetWorld(), monster, state);
  }
  void Follow(Entity monster) { WalkTo(monster, HeroPlace(), UnitState::Following); }
  void GoHome(Entity monster) {
    GetWorld().Add<C_WayHome>(monster, {DistanceFromHome(monster), GetClock().GameTime()});
    WalkTo(monster, GetWorld().At<C_MonsterConfig>(monster).Config->Position(), UnitState::Returning);
  }
  void Stop(Entity monster, UnitState state) {
    GetWorld().Enable<C_TargetPosition>(monster, false);
    ChangeUnitState(GetWorld(), monster, state);
  }

  void Attack(Entity monster) {
    const float rest = GetWorld().At<C_MonsterTypeConfig>(monster).TypeConfig->AttackCooldown;
    GetWorld().At<C_AttackCooldown>(monster).TargetTime = GetClock().UtcNow().AddSeconds(rest);
    GetWorld().Enable<C_AttackCooldown>(monster);
    Stop(monster, _attack);
  }

  UnitState _attack;
};

// Monsters that strike the hero, and casters, who strike the ground instead.
class S_MeleeAI final : public MonsterBehaviour {
 public:
  using After = Engine::Systems<S_HeroRelativeMonsterRangesCalculation>;
  S_MeleeAI() : MonsterBehaviour(UnitState::Attack) {}

 private:
  void OnUpdate() override {
    for (auto [monster] :
         GetWorld().Query<>().With<C_MeleeMonsterTag, C_LockableShowState_Shown, C_IsAlive>())
      Decide(monster);
  }
  void OnAim(Entity, UnitState) override {
    EngineLoggerUtils::Error("MonsterBehaviour", "Melee monster can not be in aim or target locked state");
  }
};

// Monsters that throw. They keep the hero in sight while they aim, and no longer once they have settled on
// where to throw.
class S_RangeAI final : public MonsterBehaviour {
 public:
  using After = Engine::Systems<S_HeroRelativeMonsterRangesCalculation>;
  S_RangeAI() : MonsterBehaviour(UnitState::Aim) {}

 private:
  void OnUpdate() override {
    for (auto [monster] :
         GetWorld().Query<>().With<C_RangeMonsterTag, C_LockableShowState_Shown, C_IsAlive>())
      Decide(monster);
  }
  void OnAim(Entity monster, UnitState state) override {
    if (state == UnitState::Aim) FaceHero(monster);
  }
  bool CanTurn(Entity) const override { return true; }
};

// Monsters whose attack is a zone before them, which hurts the hero for as long as he stands there.
class S_DamageDealer final : public MonsterBehaviour {
 public:
  using After = Engine::Systems<S_HeroRelativeMonsterRangesCalculation>;
  S_DamageDealer() : MonsterBehaviour(UnitState::Aim) {}

 private:
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    for (auto [dealer, state, cooldown] :
         world.Query<const C_UnitState, C_Cooldown>().With<C_DamageDealer, C_MonsterTag>()) {
      if (state.State == UnitState::Attack && cooldown.State == ProcessState::JustFinished)
        ChangeUnitState(world, dealer, UnitState::AttackFinish);
    }
    for (auto [dealer, state] : world.Query<const C_UnitState>().With<C_DamageDealer, C_MonsterTag>()) {
      const bool isAttacking = state.State == UnitState::Attack;
      if (isAttacking && state.ProcessState == ProcessState::JustStarted) StartZone(dealer);
      world.Enable<CS_InteractableColliders>(dealer, isAttacking);
    }
    for (auto [dealer] :
         world.Query<>().With<C_DamageDealer, C_MonsterTag, C_LockableShowState_Shown, C_IsAlive>())
      Decide(dealer);
  }

  void StartZone(Entity dealer) {
    const AttackConfig& attack = GetWorld().At<C_MonsterTypeConfig>(dealer).TypeConfig->AttackConfig;
    GetWorld().At<C_Cooldown>(dealer) = {.StartTime = GetClock().UtcNow(),
                                         .DurationInSeconds = attack.AttackTime};
    GetWorld().Enable<C_Cooldown>(dealer);
  }
};

void AddMonsterBehaviour(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_HeroRelativeMonsterRangesCalculation, S_MeleeAI, S_RangeAI, S_DamageDealer>(
      world);
}

}  // namespace Varnholt::Client
