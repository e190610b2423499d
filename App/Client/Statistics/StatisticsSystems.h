#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Tells the server what the client has counted, and takes over its totals.
void AddStatisticsSystems(Engine::World& world);

}  // namespace Varnholt::Client
