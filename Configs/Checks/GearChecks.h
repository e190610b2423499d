#pragma once

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// Each gear does something, whatever its rarity, and each chest gives one.
void CheckGear(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
