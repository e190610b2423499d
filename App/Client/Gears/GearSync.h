#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Follows the server in what the hero wears, and whether he has new gear. What he merged is celebrated.
void AddGearSync(Engine::World& world);

}  // namespace Varnholt::Client
