#pragma once

#include <string>
#include <vector>

namespace Varnholt::Common {

struct GameConfig;

// Names what the last release has and the new one lacks, if players have something there that only its id
// leads to.
std::vector<std::string> FindMissingIds(const GameConfig& config, const GameConfig& lastRelease);

}  // namespace Varnholt::Common
