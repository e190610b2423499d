#include "App/Common/Components/Hero.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(C_HeroConfigStruct, CollidersDataRadius);
DESCRIBE(C_HeroKillMonsterBonusValue, BonusValue);

}  // namespace Varnholt::Common
