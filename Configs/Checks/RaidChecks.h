#pragma once

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// Each hero has his raid, can pay for it, and wins it.
void CheckRaids(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
