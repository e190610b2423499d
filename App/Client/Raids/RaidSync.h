#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Takes over what the server says of raids, and tells the player when the first raid is open and when a raid
// is lost.
void AddRaidSync(Engine::World& world);

}  // namespace Varnholt::Client
