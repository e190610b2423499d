#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Binds the client's managers to a new world, for its systems and views.
void BindClientServices(Engine::World& world);

// Gives the composed world to the managers that keep something of it.
void HandOutWorld(Engine::World& world);

}  // namespace Varnholt::Client
