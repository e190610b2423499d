#pragma once

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// The rewards of days and hours, and the tokens with which features begin.
void CheckRewards(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
