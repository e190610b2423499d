#include "Configs/Hero/HeroConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(HeroConfig, HeroSpeed, FieldOfViewAngle, GatherDistance, AttackDistance, StanceDuration, MaxHealth,
         HealthRecoveryDelayCooldown, HealthRecoveryTickCooldown, HealthRecoverySpeedPercent,
         EvasionInPersent, ColliderData, ExperienceLevels);
DESCRIBE(RespawnConfig, RespawnPrice, BusyTimeInSeconds, RespawnBonus);

}  // namespace Varnholt::Common
