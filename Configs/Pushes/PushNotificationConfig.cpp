#include "Configs/Pushes/PushNotificationConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(PushConfig, .TextKey("MessageKey", "Pushes").TextKey("TitleKey", "Pushes"), Id,
              PushDelayInHours, MessageKey, TitleKey);
DESCRIBE(PushNotificationConfig, NotificationsConfig, MinLocalHoursToGetPush, MaxLocalHoursToGetPush, Pushes,
         TimerRewardPush, DailyRewardPush, DailyDealsPush, FreeGearChestPush);

}  // namespace Varnholt::Common
