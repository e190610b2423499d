#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// Converters, workbenches and traders work off their contracts.
//
// 1. The hero pays for all repetitions at once. What is not needed yet waits in the workshop's own inventory.
// 2. Work goes on while the game is closed and while the hero is on another map.
void AddContracts(Engine::World& world);

}  // namespace Varnholt::Server
