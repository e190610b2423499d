#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// Chests, converters and workbenches give what they offer for a price, or for an ad.
void AddResourcePurchases(Engine::World& world);

}  // namespace Varnholt::Server
