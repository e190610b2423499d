#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Takes over when the next timer reward is due, and which one it is.
void AddTimerRewardSync(Engine::World& world);

}  // namespace Varnholt::Client
