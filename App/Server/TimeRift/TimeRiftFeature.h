#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// Lasting bonuses of a hero who has begun anew. How the world is reset is told in TimeRiftReset.h.
void AddTimeRiftFeature(Engine::World& world);

}  // namespace Varnholt::Server
