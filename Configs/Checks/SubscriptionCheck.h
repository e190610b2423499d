#pragma once

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// Whoever pays for the subscription gets an outfit that nobody else has.
void CheckSubscription(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
