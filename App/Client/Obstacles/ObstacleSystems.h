#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

void AddObstacleViewBuilders(Engine::World& world);
// What obstacles do to the hero, and what the server changes about them.
void AddObstacleSystems(Engine::World& world);
// What is seen when an obstacle gives something to the hero.
void AddObstacleGifts(Engine::World& world);

}  // namespace Varnholt::Client
