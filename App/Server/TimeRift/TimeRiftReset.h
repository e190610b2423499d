#pragma once

namespace Varnholt::Server {

// Makes the save of a new run: the player begins on the first planet again, with what the time rift lets him
// keep. The save changes as a whole; when the game ends in the middle, the reset has to be called again.
void ResetSaveForTimeRift();

}  // namespace Varnholt::Server
