#pragma once

#include <optional>
#include <vector>

#include "Configs/Colliders/ColliderConfig.h"
#include "Configs/Items/ItemAmountSerializable.h"
#include "Configs/Tools/ToolType.h"
#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

DESCRIBED_ENUM(MonsterAttackType, Melee = 0, Ranged = 1, Cast = 2, Deal = 3);
DESCRIBED_ENUM(MonsterCastedEffectType, MushroomCastedEffect = 0);

// What an attack hits: a sector before the monster.
struct AttackConfig {
  static const Engine::Record& Description();

  float Damage = 0;
  float HitDistance = 0;
  // Degrees.
  float HitAngle = 0;
  // Of attacks that go on for a while (Cast, Deal): how many seconds, and how many between two wounds.
  float AttackTime = 0;
  float HitCooldown = 0;
  MonsterCastedEffectType CastedEffectType = MonsterCastedEffectType::MushroomCastedEffect;
};

struct ProjectileConfig {
  static const Engine::Record& Description();

  float FlyDistance = 10;
  float FlySpeed = 1;
  ColliderConfig Collider;
};

struct RangedAttackConfig {
  static const Engine::Record& Description();

  Common::ProjectileConfig ProjectileConfig;
  float AimTime = 1;
  float TargetLockTime = 1;
};

// A kind of monster.
struct MonsterTypeConfig {
  static const Engine::Record& Description();

  MonsterType Type{};
  MonsterAttackType AttackType = MonsterAttackType::Melee;
  Common::AttackConfig AttackConfig;
  int Level = 0;
  float Speed = 0;
  // 0 for one that never turns. All others turn at once.
  float RotationSpeed = 1;
  float MaxHealth = 0;
  float AttackCooldown = 0;
  float AttackSpeedMultiplier = 1;
  float AttackDistance = 0;
  // Where it notices the hero, and where it gives up.
  float AttentionRange = 0;
  // Where it gives up the hero, if that is farther.
  float AttentionLoseRange = 0;
  float HealthRecoverySpeed = 0;
  ItemAmounts Loot;
  // The loot of every kill after the first. Empty: the same again.
  ItemAmounts AlternativeLoot;
  float RespawnCooldown = 0;
  // Nothing depends on it: the hero fights every monster with his sword.
  Common::ToolType ToolType = Common::ToolType::Sword;
  ColliderConfig ColliderData;
  float AnimationMoveSpeedMultiplier = 1;
  // Only ranged monsters have one.
  std::optional<Common::RangedAttackConfig> RangedAttackConfig;
};

struct UnitsTypeConfigs {
  static const Engine::Record& Description();

  std::vector<MonsterTypeConfig> Monsters;

  // Null when there is none.
  const MonsterTypeConfig* GetMonsterTypeConfigByType(MonsterType type) const;
};

}  // namespace Varnholt::Common
