#include "App/Common/Messages/SubscriptionMessages.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(SubscriptionSynchronizeDataRequestedNetworkMessage);
DESCRIBE(SubscriptionIAPDataNetworkMessage, IsLocalCheck, IsSubscribed, SubscriptionPurchaseDate,
         SubscriptionExpireDate);
DESCRIBE(SubscriptionServerDataNetworkMessage, IsSubscribed, FirstTimeBonusApplied, SubscriptionExpireDate,
         DailyRewardReceivedLastTimeDate);
DESCRIBE(RequestCollectSubscriptionDayRewardsNetworkMessage);
DESCRIBE(SubscriptionDayRewardsCollectedNetworkMessage, Days, DailyRewardReceivedLastTimeDate);
DESCRIBE(SetSubscriptionShowCounterNetworkMessage, ShowCount);

}  // namespace Varnholt::Common
