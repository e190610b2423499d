#include "App/Common/Messages/TimeRiftMessages.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(EnableTimeRiftNetworkMessage);
DESCRIBE(RequestTimeRiftBonusUpgradeNetworkMessage, TieredBonusType, RequestedTier);
DESCRIBE(TimeRiftSetBonusTierNetworkMessage, TieredBonusType, RequestedTier);
DESCRIBE(RequestStartTimeRiftNetworkMessage);
DESCRIBE(ResponseEndTimeRiftNetworkMessage);

}  // namespace Varnholt::Common
