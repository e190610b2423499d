#pragma once

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// The player gets what he pays for, and offers can begin and end.
void CheckShop(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
