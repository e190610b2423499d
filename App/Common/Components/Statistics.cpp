#include "App/Common/Components/Statistics.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(StatisticElement, Type, Amount);
DESCRIBE(CS_Statistic, Type, Amount);
DESCRIBE(CS_StatisticChange, Type, Amount);

}  // namespace Varnholt::Common
