#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Server {

// The hero wears gear, merges three of a kind into a better one, and takes gear apart for coins.
//
// 1. What he wears stays in his inventory, and never outlasts it there.
// 2. What was asked for in vain changes nothing and is not answered.
void AddGearRules(Engine::World& world);

}  // namespace Varnholt::Server
