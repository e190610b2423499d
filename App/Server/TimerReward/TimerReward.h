#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// A reward that comes with time, also while the game is closed: the next of a list that begins again at its
// end.
void AddTimerReward(Engine::World& world);

}  // namespace Varnholt::Server
