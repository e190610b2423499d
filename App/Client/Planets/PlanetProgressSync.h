#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Planets get on with the main line: the quest that leads to one opens the way there.
void AddPlanetProgress(Engine::World& world);

}  // namespace Varnholt::Client
