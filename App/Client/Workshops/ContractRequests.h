#pragma once

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

// What the player asks of a workshop, on its way to the server and to the analytics.
namespace Varnholt::Client {

void ReportContractsSeen(Engine::World& world, Engine::Entity workshop);

// A count of 0 means that the player has tried although the hero lacks something. Only the analytics hear of
// that.
void RequestContractStart(Engine::World& world, Engine::Entity workshop, int count);

}  // namespace Varnholt::Client
