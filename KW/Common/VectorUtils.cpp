#include "KW/Common/VectorUtils.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace KW {

glm::vec3 NearestPointOnRay(const Engine::Ray& ray, const glm::vec3& point) {
  constexpr float shortest = 1e-5f;
  const float length = glm::length(ray.Direction);
  if (length <= shortest) return ray.Origin;
  const glm::vec3 direction = ray.Direction / length;
  return ray.Origin + direction * glm::dot(direction, point - ray.Origin);
}

float GetSignRelativeToAxis(const Engine::Ray& axis, const glm::vec3& point) {
  return glm::dot(axis.Direction, point) < 0 ? 1.0f : -1.0f;
}

glm::vec2 Rotate(const glm::vec2& vector, float degrees) {
  const float angle = glm::radians(degrees);
  const float sine = std::sin(angle), cosine = std::cos(angle);
  return {cosine * vector.x - sine * vector.y, sine * vector.x + cosine * vector.y};
}

}  // namespace KW
