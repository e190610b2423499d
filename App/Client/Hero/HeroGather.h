#pragma once

#include <vector>

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// One blow of the hero at all deposits in his reach. The first of his gather rules that takes it deals with
// them all. The client decides what comes of it, and asks the server for the yield.
void GatherDeposits(Engine::World& world, Engine::Entity tool, const std::vector<Engine::Entity>& deposits);

}  // namespace Varnholt::Client
