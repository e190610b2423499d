#pragma once

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// The subscription must bring an outfit that cannot be had without it.
void CheckSubscription(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
