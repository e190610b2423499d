#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// Monsters come back some time after their death, the hero when the player asks for it.
void AddUnitRespawn(Engine::World& world);

}  // namespace Varnholt::Server
