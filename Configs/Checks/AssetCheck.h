#pragma once

#include <string>
#include <vector>

namespace Engine {
class Assets;
}

namespace Varnholt::Common {

struct GameConfig;
struct TileRegistry;

// Whether everything is there that a map loads before it opens: a line for each asset that is missing.
std::vector<std::string> CheckAssets(const GameConfig& config, const TileRegistry& tiles,
                                     const Engine::Assets& assets);

}  // namespace Varnholt::Common
