#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// So many rewarded ads may be watched in a period. Some time after the first of them, all are there again.
void AddRewardedAdsLimit(Engine::World& world);

}  // namespace Varnholt::Server
