#pragma once

namespace Varnholt::Client {

// Touches do not count: the player watches.
bool IsPlayerWatching();
// After a scene that was cut off: the HUD is there, and touches count.
void GiveScreenBack();

}  // namespace Varnholt::Client
