#pragma once

#include <set>
#include <string>

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// Each token for which a feature, an offer or a map waits is given by a quest, a scene or a hex.
void CheckTokens(const GameConfig& config, Problems& problems);

// Those that nothing but quests and their scenes gives.
std::set<std::string> FindTokensOfQuests(const GameConfig& config);

}  // namespace Varnholt::Common
