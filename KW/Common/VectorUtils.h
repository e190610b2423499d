#pragma once

#include "Engine/Scene/Camera.h"

namespace KW {

// The nearest point on the line through the ray: it may lie behind the origin. Without a direction it is the
// origin.
glm::vec3 NearestPointOnRay(const Engine::Ray& ray, const glm::vec3& point);

// -1 on the side to which the axis points and right beside its origin, 1 behind it. The point is given from
// the axis' origin.
float GetSignRelativeToAxis(const Engine::Ray& axis, const glm::vec3& point);

// Counter-clockwise.
glm::vec2 Rotate(const glm::vec2& vector, float degrees);

}  // namespace KW
