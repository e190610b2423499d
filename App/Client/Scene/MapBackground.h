#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Dresses what lies around the land for the map that is played.
void AddMapBackground(Engine::World& world);

}  // namespace Varnholt::Client
