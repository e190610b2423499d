#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

class S_ProductPurchase;

// Gives the player what he has paid for with money.
//
// Each payment counts once, however often the client names it. It is answered only when what it brought can
// no longer be lost. Until then it stays with the store, and comes again. With the first answer the client
// reports it, and notes that the player has to hear of it, unless he has just bought it in the game. For what
// comes from another save, this was done there.
void AddProductPurchases(Engine::World& world);

}  // namespace Varnholt::Server
