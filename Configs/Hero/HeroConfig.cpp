/*
 * Describes the hero's and the respawn's data, with lower limits for some of the hero's values.
 */
#include "Configs/Hero/HeroConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

// The recovery is a share despite its name: with MaxHealth 10 and 0.1 a tick restores 1.
DESCRIBE_WITH(HeroConfig,
              .AtLeast("HeroSpeed", 1)
                  .AtLeast("MaxHealth", 1)
                  .AtLeast("HealthRecoverySpeedPercent", 0)
                  .AtLeast("ExperienceLevels", 0)
                  .Count("ExperienceLevels", 2),
              HeroSpeed, FieldOfViewAngle, GatherDistance, AttackDistance, StanceDuration, MaxHealth,
              HealthRecoveryDelayCooldown, HealthRecoveryTickCooldown, HealthRecoverySpeedPercent,
              EvasionInPersent, ColliderData, ExperienceLevels);
DESCRIBE(RespawnConfig, RespawnPrice, BusyTimeInSeconds, RespawnBonus);

}  // namespace Varnholt::Common
