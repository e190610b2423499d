#pragma once

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// Everything that is sold has a price that somebody can pay, and what costs money is in the store, as what it
// is.
void CheckPrices(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
