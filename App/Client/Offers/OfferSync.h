#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Keeps up with which offers the server says are running.
void AddOfferSync(Engine::World& world);

}  // namespace Varnholt::Client
