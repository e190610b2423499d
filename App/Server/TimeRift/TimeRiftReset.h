#pragma once

namespace Varnholt::Common {
struct GameConfig;
}

namespace Varnholt::Server {

class StorageManager;

// Makes the save of a new run: the player begins on the first planet again, with what the time rift lets him
// keep. The save changes as a whole; when the game ends in the middle, the reset has to be called again.
// Returns how often the player has begun anew.
int ResetSaveForTimeRift(StorageManager& storage, const Common::GameConfig& config);

}  // namespace Varnholt::Server
