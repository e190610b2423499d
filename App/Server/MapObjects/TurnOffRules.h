#pragma once

#include "App/Common/Rules/TurnOffMapObject.h"

namespace Varnholt::Server {

// What it takes to turn off an object of the server's world for good, for TurnOffMapObject.
const Common::TurnOffRules& GetTurnOffRules();

}  // namespace Varnholt::Server
