#pragma once

namespace Varnholt::Client {

// Whether the player only watches a scene: touches do not count.
bool IsPlayerWatching();
// Brings back the HUD and the touches after a scene that was cut off.
void GiveScreenBack();

}  // namespace Varnholt::Client
