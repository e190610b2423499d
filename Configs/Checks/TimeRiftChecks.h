#pragma once

namespace Varnholt::Common {

struct GameConfig;
class Problems;

void CheckTimeRift(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
