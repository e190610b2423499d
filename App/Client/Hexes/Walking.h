#pragma once

#include <glm/vec3.hpp>
#include <optional>

#include "Engine/Ecs/Entity.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Whether there is land to stand on: open, or just rising.
bool IsOnOpenLand(Engine::World& world, const glm::vec3& place);

// Where a unit gets with a step from `start` to `wanted`: it slides along what is in its way, and stays on
// open land. None when it cannot go there.
std::optional<glm::vec3> TakeStep(Engine::World& world, Engine::Entity unit, const glm::vec3& start,
                                  const glm::vec3& wanted);

// Where a unit gets that walks this way for as long as a picture lasts.
glm::vec3 Walk(Engine::World& world, Engine::Entity unit, const glm::vec3& start, const glm::vec3& way);

// The nearest place on open land for a unit that stands in an object. None when it does not, or when there is
// no place nearby.
std::optional<glm::vec3> FindPlaceBeside(Engine::World& world, Engine::Entity unit, const glm::vec3& place);

}  // namespace Varnholt::Client
