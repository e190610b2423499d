#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// The places that lead a unit past what stands in its way, the next one last. From there the unit can walk
// straight on, until it is `nearEnough` to its goal. Empty when there is no such way nearby.
std::vector<glm::vec3> FindWayRound(Engine::World& world, Engine::Entity unit, const glm::vec3& start,
                                    const glm::vec3& goal, float nearEnough);

}  // namespace Varnholt::Client
