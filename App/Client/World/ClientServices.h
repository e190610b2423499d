#pragma once

#include <memory>

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct GameSettings;
}

namespace Varnholt::Client {

// Connects the client's managers with each other and with the services of the device, once, before the game
// begins. The ConfigManager must be ready. Managers that show something get their part of the scene later.
void InitClientManagers(std::shared_ptr<const Common::GameSettings> settings);

// Binds the client's managers to a new world, for its systems and views.
void BindClientServices(Engine::World& world);

// Gives the composed world to the managers that keep something of it.
void HandOutWorld(Engine::World& world);

}  // namespace Varnholt::Client
