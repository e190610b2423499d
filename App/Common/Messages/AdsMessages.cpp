#include "App/Common/Messages/AdsMessages.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(CurrentAdsLimitDecrementRequestNetworkMessage);
DESCRIBE(UpdateAvailableAdsCountNetworkMessage, AvailableAdsCount);
DESCRIBE(UpdateAdsLimitRestoreTimerStartNetworkMessage, AdsLimitRestoreTimerStart);
DESCRIBE(InterstitialTimeDataSyncNetworkMessage, DayPlayTimeInMinutes, CurrentDate);

}  // namespace Varnholt::Common
