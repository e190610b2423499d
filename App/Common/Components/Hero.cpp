#include "App/Common/Components/Hero.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(C_HeroConfigStruct, CollidersDataRadius);
DESCRIBE(C_HeroKillMonsterBonusValue, BonusValue);
DESCRIBE(C_Respawn, CurrentState, RequestedState, SpawnPointId);

}  // namespace Varnholt::Common
