#pragma once

#include <glm/vec3.hpp>

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Fills a used-up deposit again; bonuses may turn it into gold. False, with nothing changed, while the hero
// stands on it.
bool DepositRestore(Engine::World& world, Engine::Entity deposit, float heroRadius,
                    const glm::vec3& heroPosition);

}  // namespace Varnholt::Client
