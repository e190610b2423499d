#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// What a subscriber gets, and for how long.
void AddSubscription(Engine::World& world);

}  // namespace Varnholt::Server
