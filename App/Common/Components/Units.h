#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "App/Common/Components/Identity.h"
#include "Configs/Monsters/MonsterTypeConfig.h"

namespace Varnholt::Common {

struct MonsterConfig;

DESCRIBED_ENUM(MonsterState, Hidden = 0, Spawned = 1, WasDead = 2);
DESCRIBED_ENUM(UnitState, Idle = 0, Following = 1, Watching = 2, Attack = 3, Returning = 4, Dead = 5,
               Bodiless = 6, TargetLocked = 7, Aim = 8, AttackFinish = 9, Lost = 10);
DESCRIBED_ENUM(DamageSourceType, None = 0, Monster = 1, Obstacle = 2);

struct C_MonsterTag {};
struct C_MonsterConfig {
  const MonsterConfig* Config = nullptr;
};
struct C_MonsterTypeConfig {
  const MonsterTypeConfig* TypeConfig = nullptr;
};
struct C_MonsterState {
  static const Engine::Record& Description();
  MonsterState State = MonsterState::Hidden;
};

// Units and deposits have health.
struct C_HealthPoints {
  static const Engine::Record& Description();
  float HealthPoints = 0;
};
struct C_LastDamageSourceType {
  static const Engine::Record& Description();
  DamageSourceType LastDamageSourceType = DamageSourceType::None;
};
struct C_LastHealTime {
  static const Engine::Record& Description();
  Engine::DateTime Time;
};
// When the unit was struck last, not how hard.
struct C_LastTakenDamage {
  static const Engine::Record& Description();
  Engine::DateTime Time;
};

struct C_MovableUnitTag {};
struct C_UnitState {
  static const Engine::Record& Description();
  UnitState State = UnitState::Idle;
  Common::ProcessState ProcessState = Common::ProcessState::JustStarted;
};
// On while the unit lives.
struct C_IsAlive {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  Engine::DateTime LastDeathTime;
};
// On once the dead unit has left the picture.
struct C_CanRespawn {
  static constexpr auto Kind = Engine::Enableable;
};
struct C_RemoveMonsterAfterDeath {};
struct C_PeacefulStateTag {
  static constexpr auto Kind = Engine::Enableable;
};
struct C_IsMovingTag {
  static constexpr auto Kind = Engine::Enableable;
};
// On in the update in which the unit's blow lands.
struct C_HitTag {
  static constexpr auto Kind = Engine::Enableable;
};
struct C_MeleeMonsterTag {};
struct C_RangeMonsterTag {};
// On while the unit walks to this place.
struct C_TargetPosition {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  glm::vec3 Position{0};
};
// Where the hero stands, as a monster sees it.
struct C_InRangeFlags {
  static const Engine::Record& Description();
  bool IsInAttentionLoseRange = false;
  bool IsInAttentionRange = false;
  bool IsInAttackRange = false;
};

// On after an attack, until the next one may come.
struct C_AttackCooldown {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  Engine::DateTime TargetTime;
};
struct C_DamageDealer {};
// On while the unit deals damage again and again.
struct C_DamageWithDelay {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  Engine::DateTime NextDamageTime;
  float DelayInSeconds = 0;
  float Damage = 0;
};
struct C_Caster {};
struct C_CastedEffect {
  static const Engine::Record& Description();
  MonsterCastedEffectType CastedEffectType{};
  float CastRadius = 0;
};

struct C_Shield {
  static constexpr auto Kind = Engine::Enableable;
  static const Engine::Record& Description();
  ProcessState State = ProcessState::JustStarted;
};
// The deposits that shield a monster, as long as any of them still stands.
struct C_ShieldByDeposits {
  std::vector<Engine::Entity> Deposits;
};

}  // namespace Varnholt::Common
