#include "Configs/Scenarios/ScenarioConfig.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(ScenarioConfig, Id);

}  // namespace Varnholt::Common
