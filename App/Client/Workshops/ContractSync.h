#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Keeps up with the contracts that the server runs.
void AddContractSync(Engine::World& world);

}  // namespace Varnholt::Client
