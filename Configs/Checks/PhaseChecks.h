#pragma once

namespace Varnholt::Common {

struct GameConfig;
class Problems;

// What the phases of quests and scenes name is there, and can do what they ask of it.
void CheckPhases(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
