#pragma once

#include <string>
#include <vector>

namespace Varnholt::Common {

struct GameConfig;
struct TileRegistry;

// Whether the design data keep the rules that the code relies on. Each breach is a line that names the place;
// no lines mean that a world can be composed of every map.
std::vector<std::string> CheckContent(const GameConfig& config, const TileRegistry& tiles);

}  // namespace Varnholt::Common
