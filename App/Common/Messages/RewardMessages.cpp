/*
 * Lists the fields of the messages about timed and daily rewards for writing and reading them as
 * bytes.
 */
#include "App/Common/Messages/RewardMessages.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(TimerRewardClaimRequestNetworkMessage);
DESCRIBE(TimerRewardIsReadyNetworkMessage, TimerRewardIdx);
DESCRIBE(TimerRewardUpdateDataNetworkMessage, TargetTime, CurrentRewardIndex);
DESCRIBE(EnableDailyRewardNetworkMessage);
// Carries the collected rewards as whole lists together with the day of the cycle, so the client
// need not add up earlier messages.
DESCRIBE(UpdateDailyRewardNetworkMessage, UniqueFreeCollectedRewardIds, UniquePaidCollectedRewardIds,
         CollectedRewardIds, CurrentCycleDay, IsCurrentCyclePurchased);
DESCRIBE(DayRewardCollectRequestNetworkMessage, RewardId);
DESCRIBE(DayRewardsCollectedNetworkMessage, RewardIds);
DESCRIBE(DailyRewardGoldenPassPurchasedNetworkMessage);
DESCRIBE(DailyRewardPromoteDayNetworkMessage, NeedUpdate);

}  // namespace Varnholt::Common
