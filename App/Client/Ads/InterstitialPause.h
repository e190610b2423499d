#pragma once

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Time in which the game rests does not bring the next interstitial nearer. Both may be called again and
// again.
void InterstitialPauseStart(Engine::World& world, Engine::Entity interstitials);
void InterstitialPauseFinish(Engine::World& world, Engine::Entity interstitials);

}  // namespace Varnholt::Client
