#include "App/Common/Messages/StatisticsMessages.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(RequestChangeStatisticsNetworkMessage, StatisticElements);
DESCRIBE(StatisticsSyncNetworkMessage, StatisticElements);

}  // namespace Varnholt::Common
