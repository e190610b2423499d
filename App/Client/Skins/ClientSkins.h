#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Keeps the hero's skins as the server says.
void AddClientSkins(Engine::World& world);

}  // namespace Varnholt::Client
