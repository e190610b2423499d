#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Managers that have something to do in each frame of play.
void AddManagerSystems(Engine::World& world);

}  // namespace Varnholt::Client
