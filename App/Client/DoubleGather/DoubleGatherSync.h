#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Takes over what the server says of double gathering.
void AddDoubleGatherSync(Engine::World& world);

}  // namespace Varnholt::Client
