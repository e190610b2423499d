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

// The server keeps how much is left of a deposit that never grows back by itself, and of no other.
void TellWhatIsLeft(Engine::World& world, Engine::Entity deposit);

}  // namespace Varnholt::Client
