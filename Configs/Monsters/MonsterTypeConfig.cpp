#include "Configs/Monsters/MonsterTypeConfig.h"

#include "Configs/Lookup.h"
#include "Configs/Monsters/MonsterType.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(AttackConfig, Damage, HitDistance, HitAngle, AttackTime, HitCooldown, CastedEffectType);
DESCRIBE(ProjectileConfig, FlyDistance, FlySpeed, Collider);
DESCRIBE(RangedAttackConfig, ProjectileConfig, AimTime, TargetLockTime);
DESCRIBE(MonsterTypeConfig, Type, AttackType, AttackConfig, Level, Speed, RotationSpeed, MaxHealth,
         AttackCooldown, AttackSpeedMultiplier, AttackDistance, AttentionRange, AttentionLoseRange,
         HealthRecoverySpeed, Loot, AlternativeLoot, RespawnCooldown, ToolType, ColliderData,
         AnimationMoveSpeedMultiplier, RangedAttackConfig);
DESCRIBE(UnitsTypeConfigs, Monsters);

const MonsterTypeConfig* UnitsTypeConfigs::GetMonsterTypeConfigByType(MonsterType type) const {
  return FindFirst(Monsters, &MonsterTypeConfig::Type, type);
}

}  // namespace Varnholt::Common
