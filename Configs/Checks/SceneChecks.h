#pragma once

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// What a scene does wrong wherever it is played.
void CheckScenes(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
