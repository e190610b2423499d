#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// The client decides what a blow leaves of a deposit; the server keeps it.
void AddDepositHealth(Engine::World& world);

}  // namespace Varnholt::Server
