#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// The one quest that the player is on. When he takes its reward, the next one of the line begins. The system
// must come before the save pass.
void AddActiveQuest(Engine::World& world);

}  // namespace Varnholt::Server
