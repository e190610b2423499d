#pragma once

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// Each token for which a feature, an offer or a map waits is given by a quest, a scene or a hex.
void CheckTokens(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
