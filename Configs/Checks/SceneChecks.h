#pragma once

namespace Varnholt::Common {

struct GameConfig;
struct TileRegistry;
class Problems;

// What a scene does wrong wherever it is played.
void CheckScenes(const GameConfig& config, const TileRegistry& tiles, Problems& problems);

}  // namespace Varnholt::Common
