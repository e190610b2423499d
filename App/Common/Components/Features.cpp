#include "App/Common/Components/Features.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(C_TimeRiftFeatureData, IsEnabled, CurrentBonusTiers, RestartAmount);
DESCRIBE(C_TimerReward, CurrentIndex);
DESCRIBE(C_SubscriptionInfo, FirstTimeBonusApplied, SubscriptionExpireDate, DailyRewardReceivedLastTimeDate);
DESCRIBE(C_SubscriptionShowCounter, ShowCounter);
DESCRIBE(C_PlanetProgress, QuestsAmount, CurrentProgressAmount, CurrentProgress, IsActive);
DESCRIBE(C_DailyRewardTotal, FreeDaysUniqueCollected, PaidDaysUniqueCollected, FreeCyclesPassed,
         PaidCyclesPassed, AdvanceDayTime, IsAvailable, GiftsOfLostDays);
DESCRIBE(C_DailyRewardCurrentCycle, CycleDay, CurrentCyclePurchased, PreparedToWork);
DESCRIBE(C_DailyRewardDaysForCollect, Value);
DESCRIBE(C_DayReward, DayIndex, Id, ItemAmount, IsPaid, IsUnique, IsCollected);

}  // namespace Varnholt::Common
