#include "Configs/Features/RewardConfigs.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(TimerRewardConfig, EnableToken, Rewards, TimeInHours, ShakeAnimationDuration,
         ShakeAnimationFrequency, ShakeAnimationRotations);
DESCRIBE(PeriodicEventsConfig, TimerRewardConfig);
DESCRIBE(StaticRewards, SkinId);
DESCRIBE(SubscriptionConfig, ProductId, StaticRewards, DayRewards, FirstTimeRewards, SubscriptionTokenShow,
         InterstitialsCountStep, DailyRewardPopupDelaySeconds);
DESCRIBE(RateUsConfig, TriggerTokens);

}  // namespace Varnholt::Common
