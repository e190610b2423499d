#pragma once

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

DESCRIBED_ENUM(BonusType, None = 0, GatherRewardMultiplier = 1, SwordDamage = 2, MaxHP_Absolute = 3,
               ResourceGather = 4, MoveSpeed = 5, GatherSpeed = 6, AttackSpeed = 7, HPRegeneration = 8,
               DoubleGatherTime = 9, AdvertisingChestResourceGather = 10, BusyTime = 11,
               HeroDeadlyAttack = 12, DoubleGatherPunch = 13, InstantDepositRespawn = 14,
               MonsterRespawnTime = 15, MonsterAttackSpeed = 16, MonsterAttentionRange = 17,
               MonsterKillLootGather = 18, AxeGather = 19, PickaxeGather = 20, GatherDistance = 21,
               DepositRespawnTime = 22, MonsterKillGather = 23, MonsterKillGatherAdditional = 24,
               GoldDeposit = 25, HeroInstantGather = 26, HeroDoubleDamage = 27, EvasionChance = 28,
               AllDepositsMaxResourceAmount = 29);

}  // namespace Varnholt::Common
