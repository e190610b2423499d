#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "Engine/Ecs/Entity.h"
#include "Vocabulary/C_Transform.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// Whether the circle reaches into a sector that opens from the eye along its forward direction. The angle is
// the whole opening in degrees.
bool DoesCircleOverlapSector(const glm::vec3& center, float radius, const Common::C_Transform& eye,
                             float sectorAngle, float sectorRadius);

glm::vec2 FindClosestPointOnLine(const glm::vec2& origin, const glm::vec2& direction, const glm::vec2& point);

// The nearest of the entities whose body is switched on, or null.
Engine::Entity GetNearestActiveEntity(Engine::World& world, const glm::vec3& point,
                                      const std::vector<Engine::Entity>& entities);

}  // namespace Varnholt::Client
