#pragma once

#include "Configs/Checks/DataWalk.h"

namespace Varnholt::Common {

struct GameConfig;

// Calls `visit` for every single value of the design data, with those of scenes and maps.
void WalkContent(const GameConfig& config, const VisitValue& visit);

}  // namespace Varnholt::Common
