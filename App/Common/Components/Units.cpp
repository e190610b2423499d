#include "App/Common/Components/Units.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(C_MonsterState, State);
DESCRIBE(C_HealthPoints, HealthPoints);
DESCRIBE(C_LastDamageSourceType, LastDamageSourceType);
DESCRIBE(C_LastHealTime, Time);
DESCRIBE(C_LastTakenDamage, Time);
DESCRIBE(C_UnitState, State, ProcessState);
DESCRIBE(C_IsAlive, LastDeathTime);
DESCRIBE(C_TargetPosition, Position);
DESCRIBE(C_InRangeFlags, IsInAttentionLoseRange, IsInAttentionRange, IsInAttackRange);
DESCRIBE(C_AttackCooldown, TargetTime);
DESCRIBE(C_DamageWithDelay, NextDamageTime, DelayInSeconds, Damage);
DESCRIBE(C_CastedEffect, CastedEffectType, CastRadius);
DESCRIBE(C_Shield, State);

}  // namespace Varnholt::Common
