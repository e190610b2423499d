#include "Configs/Pushes/PushNotificationConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(PushConfig, Id, PushDelayInHours, MessageKey, TitleKey);
DESCRIBE(PushNotificationConfig, MinLocalHoursToGetPush, MaxLocalHoursToGetPush, Pushes, TimerRewardPush,
         DailyRewardPush, DailyDealsPush, FreeGearChestPush);

}  // namespace Varnholt::Common
