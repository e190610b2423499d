/*
 * Describes the kinds of monsters and their attacks, sets lower limits for some of their numbers,
 * and finds a kind by its type.
 */
#include "Configs/Monsters/MonsterTypeConfig.h"

#include "Configs/Lookup.h"
#include "Configs/Monsters/MonsterType.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(AttackConfig, .AtLeast("Damage", 0), Damage, HitDistance, HitAngle, AttackTime, HitCooldown,
              CastedEffectType);
// MoreThan shuts out 0 itself, while AtLeast allows it: a FlySpeed of 0 is a mistake, but a
// monster's Speed may be 0 for one that stays where it is.
DESCRIBE_WITH(ProjectileConfig, .MoreThan("FlyDistance", 0).MoreThan("FlySpeed", 0), FlyDistance, FlySpeed,
              Collider);
DESCRIBE(RangedAttackConfig, ProjectileConfig, AimTime, TargetLockTime);
DESCRIBE_WITH(MonsterTypeConfig,
              .AtLeast("Speed", 0).AtLeast("MaxHealth", 0).MoreThan("AttackSpeedMultiplier", 0), Type,
              AttackType, AttackConfig, Level, Speed, RotationSpeed, MaxHealth, AttackCooldown,
              AttackSpeedMultiplier, AttackDistance, AttentionRange, AttentionLoseRange, HealthRecoverySpeed,
              Loot, AlternativeLoot, RespawnCooldown, ToolType, ColliderData, AnimationMoveSpeedMultiplier,
              RangedAttackConfig);
DESCRIBE(UnitsTypeConfigs, Monsters);

const MonsterTypeConfig* UnitsTypeConfigs::GetMonsterTypeConfigByType(MonsterType type) const {
  // If a type is listed twice, the first entry counts. The pointer leads into Monsters and is lost
  // when that list changes.
  return FindFirst(Monsters, &MonsterTypeConfig::Type, type);
}

}  // namespace Varnholt::Common
