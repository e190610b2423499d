#pragma once

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// Everything that is sold has a price, and what costs money is in the store. Offers can begin, and do what
// they say.
void CheckShop(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
