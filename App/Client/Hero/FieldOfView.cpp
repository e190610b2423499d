#include "App/Client/Hero/FieldOfView.h"

#include <glm/geometric.hpp>
#include <glm/gtx/norm.hpp>
#include <glm/trigonometric.hpp>
#include <limits>

#include "App/Common/Components/Colliders.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

using namespace Common;

bool DoesCircleOverlapSector(const glm::vec3& center, float radius, const C_Transform& eye, float sectorAngle,
                             float sectorRadius) {
  const float reach = radius + sectorRadius;
  if (glm::distance2(center, eye.Position) > reach * reach) return false;
  const glm::vec3 local = eye.InverseTransformPoint(center);
  const glm::vec2 point(local.x, local.z);
  if (point.x == 0) return point.y > 0;

  const float angle = glm::radians(sectorAngle / 2) * (point.x > 0 ? 1.0f : -1.0f);
  const glm::vec2 border(std::sin(angle), std::cos(angle));
  const glm::vec2 closest = FindClosestPointOnLine(glm::vec2(0), border, point);
  return closest.y < point.y || glm::distance2(closest, point) < radius * radius;
}

glm::vec2 FindClosestPointOnLine(const glm::vec2& origin, const glm::vec2& direction,
                                 const glm::vec2& point) {
  const float length = glm::length(direction);
  if (length <= 1e-5f) return origin;
  const glm::vec2 unit = direction / length;
  return origin + unit * glm::dot(point - origin, unit);
}

Engine::Entity GetNearestActiveEntity(Engine::World& world, const glm::vec3& point,
                                      const std::vector<Engine::Entity>& entities) {
  Engine::Entity nearest;
  float leastDistance = std::numeric_limits<float>::infinity();
  for (const Engine::Entity entity : entities) {
    if (!world.IsEnabled<CS_Collider>(entity)) continue;
    const float distance = glm::distance2(world.At<C_Transform>(entity).Position, point);
    if (distance >= leastDistance) continue;
    leastDistance = distance;
    nearest = entity;
  }
  return nearest;
}

}  // namespace Varnholt::Client
