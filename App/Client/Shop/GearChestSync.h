#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Shows what was in a chest of gear, and keeps an eye on whether one is free.
void AddGearChestSync(Engine::World& world);

}  // namespace Varnholt::Client
