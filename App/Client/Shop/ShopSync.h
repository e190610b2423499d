#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Keeps up with what the server says of the shop.
void AddShopSync(Engine::World& world);

}  // namespace Varnholt::Client
