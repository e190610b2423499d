#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// A kill lets a hero with the right gear gather more for some seconds; the next one prolongs it.
void RewardKillByGear(Engine::World& world);

}  // namespace Varnholt::Server
