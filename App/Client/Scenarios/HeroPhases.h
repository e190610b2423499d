#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Puts the hero back to where a scene has taken him from, if it leaves him where no stick would ever move him
// again. To be called at its end.
void BringHeroToLand(Engine::World& world);

}  // namespace Varnholt::Client
