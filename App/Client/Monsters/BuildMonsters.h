#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

void AddMonsterViewBuilder(Engine::World& world);
void AddMonsterViewSystems(Engine::World& world);
// Labels, arrows and buttons go while they would hide a fight.
void AddRoomForFights(Engine::World& world);

}  // namespace Varnholt::Client
