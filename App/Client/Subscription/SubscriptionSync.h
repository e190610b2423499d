#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Takes over what the server says of the subscription.
void AddSubscriptionSync(Engine::World& world);

}  // namespace Varnholt::Client
