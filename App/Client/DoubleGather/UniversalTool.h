#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// The tool that the hero holds while he gathers twice as much.
void AddUniversalToolViewBuilder(Engine::World& world);

}  // namespace Varnholt::Client
