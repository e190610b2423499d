#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// Ends the bonuses whose time is up. An ad that is being shown takes nothing away from them.
void AddBonusClocks(Engine::World& world);

}  // namespace Varnholt::Server
