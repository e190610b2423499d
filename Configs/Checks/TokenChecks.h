#pragma once

#include <set>
#include <string>

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// Each token for which a feature, an offer or a map waits is given by a quest, a scene or a hex.
void CheckTokens(const GameConfig& config, Problems& problems);

// Those that come with quests, scenes and what the hero opens. He can have all others at any time.
std::set<std::string> FindTokensAhead(const GameConfig& config);

}  // namespace Varnholt::Common
