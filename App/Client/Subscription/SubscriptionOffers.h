#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Moments in play at which the subscription is offered: with its token, now and then after an ad that came by
// itself, and when the last gifts of an ended subscription have been taken.
void AddSubscriptionOffers(Engine::World& world);

}  // namespace Varnholt::Client
