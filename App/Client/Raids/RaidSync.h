#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Takes over what the server says of raids, and shows that the first one is open or that one is lost.
void AddRaidSync(Engine::World& world);

}  // namespace Varnholt::Client
