#pragma once

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// Plays the main line as one who opens only what quests ask for: whatever a quest asks for, and wherever it
// points, must be on offer when it begins. At the end
// nothing stays out of reach for good.
void CheckStory(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
