#pragma once

#include <glm/vec3.hpp>
#include <optional>

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Where a unit gets with a step from `start` to `wanted`: it slides along what is in its way, and stays on
// open land. None when it cannot go there.
std::optional<glm::vec3> TakeStep(Engine::World& world, Engine::Entity unit, const glm::vec3& start,
                                  const glm::vec3& wanted);

}  // namespace Varnholt::Client
