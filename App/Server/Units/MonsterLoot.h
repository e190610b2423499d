#pragma once

#include <vector>

#include "Engine/Ecs/Entity.h"
#include "Vocabulary/ItemAmount.h"

namespace Engine {
class World;
}

namespace Varnholt::Server {

// The hero gets what the dead monster leaves, in the same save as its death. Gives what that was.
std::vector<Common::ItemAmount> GiveLoot(Engine::World& world, Engine::Entity monster,
                                         bool hasBeenKilledOnce);

}  // namespace Varnholt::Server
