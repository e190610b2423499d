#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// Adds what the client has counted to the totals in the save, and tells it the new ones.
void AddStatisticsSystems(Engine::World& world);

}  // namespace Varnholt::Server
