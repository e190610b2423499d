#pragma once

namespace Varnholt::Common {

struct GameConfig;
struct TileRegistry;
class Problems;

// Plays the main line as one who opens only what quests ask for: whatever a quest asks for, and wherever it
// points, must be on offer when it begins, and in the end nothing may stay out of reach.
void CheckStory(const GameConfig& config, const TileRegistry& tiles, Problems& problems);

}  // namespace Varnholt::Common
