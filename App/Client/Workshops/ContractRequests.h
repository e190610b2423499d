#pragma once

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

// What the player asks of a workshop, on its way to the server and to the analytics.
namespace Varnholt::Client {

void ReportContractsSeen(Engine::World& world, Engine::Entity workshop);

// With 0 he has tried although he lacks something; then only the analytics hear of it.
void RequestContractStart(Engine::World& world, Engine::Entity workshop, int count);

}  // namespace Varnholt::Client
