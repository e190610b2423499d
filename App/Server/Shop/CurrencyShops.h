#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// Packs of currencies for an ad or for items, and better tools for hard currency.
void AddCurrencyShops(Engine::World& world);

}  // namespace Varnholt::Server
