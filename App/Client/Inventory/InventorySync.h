#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// What the hero, the platforms and the workshops hold is what the server says.
void AddInventorySync(Engine::World& world);

}  // namespace Varnholt::Client
