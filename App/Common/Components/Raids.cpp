#include "App/Common/Components/Raids.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(C_RaidsFeatureData, IsEnabled);
DESCRIBE(C_RaidsDates, LastAdsStart, LastFuelRecovery);
DESCRIBE(C_RaidState, State);
DESCRIBE(C_RaidStart, StartType);
DESCRIBE(C_RaidRevived, GettingType);
DESCRIBE(C_RaidsRewardBonus, BonusPercents, GettingType);
DESCRIBE(C_RaidBonuses, HasDamageBonus, HasHpBonus, HasRegenBonus);
DESCRIBE(C_RaidLevelConfig, Locator);
DESCRIBE(C_RaidLevelLocator, Locator);

}  // namespace Varnholt::Common
