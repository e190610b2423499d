#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

void AddChestViewBuilder(Engine::World& world);
// What becomes of a chest that was opened.
void AddChestSystems(Engine::World& world);

}  // namespace Varnholt::Client
