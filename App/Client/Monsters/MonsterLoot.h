#pragma once

#include <vector>

#include "Engine/Ecs/Entity.h"
#include "Vocabulary/ItemAmount.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// What the dead monster has left flies to the hero.
void DropLoot(Engine::World& world, Engine::Entity monster, const std::vector<Common::ItemAmount>& loot);

}  // namespace Varnholt::Client
