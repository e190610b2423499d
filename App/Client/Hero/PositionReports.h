#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Tells the server where the hero is.
void AddPositionReports(Engine::World& world);

}  // namespace Varnholt::Client
