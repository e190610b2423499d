#include "Vocabulary/C_Transform.h"

#include <glm/trigonometric.hpp>

namespace Varnholt::Common {

glm::vec3 C_Transform::TransformPoint(const glm::vec3& local) const {
  return Position + Rotation * (local * Scale);
}

glm::vec3 C_Transform::InverseTransformPoint(const glm::vec3& point) const {
  return glm::conjugate(Rotation) * (point - Position) / Scale;
}

C_Transform C_Transform::TurnedBy(float degrees) const {
  return {Position, Scale, Rotation * RotationY(degrees)};
}

glm::quat RotationY(float degrees) {
  return glm::angleAxis(glm::radians(degrees), glm::vec3(0, 1, 0));
}

}  // namespace Varnholt::Common
