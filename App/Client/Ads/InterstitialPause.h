#pragma once

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// While the game rests, the next interstitial does not come nearer. Both functions may be called again and
// again.
void InterstitialPauseStart(Engine::World& world, Engine::Entity interstitials);
void InterstitialPauseFinish(Engine::World& world, Engine::Entity interstitials);

}  // namespace Varnholt::Client
