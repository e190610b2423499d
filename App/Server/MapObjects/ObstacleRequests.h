#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// Scenes move obstacles, change them, and take objects off the map. The server keeps it, also for the maps on
// which the hero is not.
void AddObstacleRequests(Engine::World& world);

}  // namespace Varnholt::Server
