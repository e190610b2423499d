#include "Configs/Pushes/PushNotificationConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(PushConfig, .TextKey("MessageKey", "Pushes").TextKey("TitleKey", "Pushes"), Id,
              PushDelayInHours, MessageKey, TitleKey);
DESCRIBE_WITH(PushNotificationConfig, .AtLeast("MinLocalHoursToGetPush", 0), NotificationsConfig,
              MinLocalHoursToGetPush, MaxLocalHoursToGetPush, Pushes, TimerRewardPush, DailyRewardPush,
              DailyDealsPush, FreeGearChestPush);

}  // namespace Varnholt::Common
