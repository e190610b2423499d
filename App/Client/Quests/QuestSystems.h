#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Hands the quest's news from the server to the ClientQuestManager.
void AddQuestSystems(Engine::World& world);

}  // namespace Varnholt::Client
