#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// The server decides who dies, heals and comes back. Here the dead fall and leave their loot, and the living
// stand where they belong.
void AddUnitLife(Engine::World& world);

}  // namespace Varnholt::Client
