#pragma once

#include "App/Common/Components/Shops.h"

namespace Engine {
class World;
}

namespace Varnholt::Server {

// The lives of the shop's limited offers:
//
// 1. An offer starts when the hero gets a token that it waits for, or when the offer before it has ended.
// 2. It ends when its time is up or it was bought. One that follows another then waits for its next turn, all
//    others are over for good.
// 3. Whatever its state, it is over for good as soon as the hero owns what makes it pointless.
void AddOfferStatus(Engine::World& world);

// The status changes in this update or the next. Of several requests the last counts.
void RequestOfferStatus(Engine::World& world, Engine::Entity offer, Common::OfferStatusType status);

}  // namespace Varnholt::Server
