#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Scenes at the beginning of a map, and those that the server asks for.
void AddScenarioSystems(Engine::World& world);

}  // namespace Varnholt::Client
