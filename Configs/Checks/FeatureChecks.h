#pragma once

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// Quests can be played and found again, rewards can be given, and what costs money is in the store.
void CheckFeatures(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
