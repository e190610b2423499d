#include "Configs/Scenarios/ScenarioConfig.h"

#include "Configs/ReadConfig.h"

namespace Varnholt::Common {

DESCRIBE(ScenarioConfig, Id);

namespace {

const bool isRegistered = Engine::RegisterAssetKind<ScenarioConfig>("scenarios", ReadConfig<ScenarioConfig>);

}  // namespace

}  // namespace Varnholt::Common
