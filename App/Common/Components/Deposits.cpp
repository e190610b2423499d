#include "App/Common/Components/Deposits.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(C_ResourceDepositTypeConfigStruct, ColliderDataRadius, MaxHealth, RespawnTime, MaxAmount);
DESCRIBE(C_ResourceDepositRemainingResourceAmount, Amount);
DESCRIBE(C_ResourceDepositPartialDamage, PartialDamage);
DESCRIBE(C_ResourceDepositLastInteractionTime, LastTime);
DESCRIBE(C_ResourceAmountBonusCount, Count);

}  // namespace Varnholt::Common
