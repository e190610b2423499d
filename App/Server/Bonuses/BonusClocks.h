#pragma once

#include "Engine/Core/DateTime.h"
#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Server {

// Ends the bonuses whose time is up. An ad that is being shown takes nothing away from them.
void AddBonusClocks(Engine::World& world);

// The new end is saved, and told to the client.
void MoveBonusEnd(Engine::World& world, Engine::Entity bonus, Engine::DateTime end);

}  // namespace Varnholt::Server
