#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// What greets the player when he starts the game, one after the other: see the list of steps. Until all of it
// is over, nothing else opens windows by itself or takes the camera. A player who leaves the map before that
// is greeted again on the next one, and then no more until the next start.
void AddStartSequence(Engine::World& world);

}  // namespace Varnholt::Client
