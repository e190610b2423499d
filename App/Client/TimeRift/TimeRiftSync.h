#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Takes over what the server says of the time rift.
void AddTimeRiftSync(Engine::World& world);

}  // namespace Varnholt::Client
