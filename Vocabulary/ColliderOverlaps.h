#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "Vocabulary/ColliderData.h"

namespace Varnholt::Common {

// Moving bodies are circles. Shapes that only touch do not overlap.
bool DoCirclesOverlap(const glm::vec3& center1, float radius1, const glm::vec3& center2, float radius2);
bool DoesCircleOverlapRect(const glm::vec3& center, float radius, const ColliderData& rect);
bool IsPointInRect(const glm::vec3& point, const ColliderData& rect);

// Where the circle must go to leave the other shape; none when they do not overlap. Sectors overlap nothing.
std::optional<glm::vec3> PushOut(const glm::vec3& center, float radius, const ColliderData& other);

// For the buffers of colliders that entities have.
template <class Element>
bool AreCollidersOverlaps(const ColliderData& circle, const std::vector<Element>& others) {
  return std::any_of(others.begin(), others.end(), [&](const Element& other) {
    return PushOut(circle.Transform.Position, circle.WidthOrRadius, other.Collider).has_value();
  });
}

// Keeps what was pushed out from touching the same line again.
inline constexpr float RoundingErrorProtection = 0.001f;

}  // namespace Varnholt::Common
