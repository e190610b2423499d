#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Common {

// Keeps the lists of bonuses right when a bonus or its owner is destroyed.
void AddBonusSystems(Engine::World& world);

}  // namespace Varnholt::Common
