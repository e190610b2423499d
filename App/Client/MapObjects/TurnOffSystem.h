#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// What the server has turned off stops working here, or leaves.
void AddTurnOffSystem(Engine::World& world);

}  // namespace Varnholt::Client
