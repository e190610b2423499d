#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

void AddMonsterViewBuilder(Engine::World& world);
void AddMonsterViewSystems(Engine::World& world);

}  // namespace Varnholt::Client
