#include "App/Common/Components/Ads.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(C_AdsCurrentLimit, Limit);
DESCRIBE(C_BannerAdData, IsShowed);
DESCRIBE(C_AdsLimitRestoreTimerStart, UTCDateTime);
DESCRIBE(C_InterstitialsTimer, StartTime);
DESCRIBE(C_InterstitialShownTimes, ShowTimes);
DESCRIBE(C_InterstitialTimeData, DayPlayTimeInMinutes, CurrentDate);

}  // namespace Varnholt::Common
