#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Tells the player of what he has got for money that was paid later or elsewhere, and why a purchase brings
// nothing or not yet.
void AddPurchaseNews(Engine::World& world);

}  // namespace Varnholt::Client
