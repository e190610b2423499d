/*
 * Tells the record system which fields lockable objects, their types and their optional deposit
 * and monster parts have; the object and its type also take in the fields of LockableConfig and
 * CollidersConfig.
 */
#include "Configs/LockableObjects/LockableObjectConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(LockableObjectTypeConfig, .Inherits<CollidersConfig>(), Type, UnlockerConfig,
              AdditionalLockedStateCollider, IsUnlockWithAnimation);
DESCRIBE(DepositGeneratorConfig, RespawnDepositTimeInSeconds, GeneratedDepositList);
DESCRIBE(MonsterSpawnerConfig, MonsterConfig, MaxMonsterHP, MonsterLevel);
DESCRIBE_WITH(LockableObjectConfig, .Inherits<LockableConfig>(), Type, TurnOffOnUnlock, DepositGenerator,
              MonsterSpawner, RewardsOnUnlock, InteractionAreaScenario, IsInteractionAreaShown);

}  // namespace Varnholt::Common
