/*
 * Describes AnalyticsSettings by its two switches, BuildLogs and SendEvents, alone.
 */
#include "Settings/AnalyticsSettings.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(AnalyticsSettings, BuildLogs, SendEvents);

}  // namespace Varnholt::Common
