#pragma once

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// What the dead monster leaves flies to the hero and is his.
void DropLoot(Engine::World& world, Engine::Entity monster, bool hasBeenKilledOnce);

}  // namespace Varnholt::Client
