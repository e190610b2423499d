#pragma once

namespace Varnholt::Common {

struct GameConfig;
struct TileRegistry;
class Problems;

// Quests can be played and found again, rewards can be given, and what costs money is in the store.
void CheckFeatures(const GameConfig& config, const TileRegistry& tiles, Problems& problems);

}  // namespace Varnholt::Common
