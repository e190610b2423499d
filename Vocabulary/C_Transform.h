#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

namespace Varnholt::Common {

// Where something stands in the world.
struct C_Transform {
  glm::vec3 Position{0};
  float Scale = 1;
  glm::quat Rotation{1, 0, 0, 0};

  // From the object's own space into the world, and back.
  glm::vec3 TransformPoint(const glm::vec3& local) const;
  glm::vec3 InverseTransformPoint(const glm::vec3& point) const;
  glm::vec3 Forward() const { return Rotation * glm::vec3(0, 0, 1); }
  // Turned on the spot about the vertical axis.
  C_Transform TurnedBy(float degrees) const;
};

// A turn about the vertical axis, from +z towards +x.
glm::quat RotationY(float degrees);

}  // namespace Varnholt::Common
