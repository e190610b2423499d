#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// Sells the deals of the day, and draws new ones each midnight, for a price, or now and then for an ad.
void AddDailyDealsShop(Engine::World& world);

}  // namespace Varnholt::Server
