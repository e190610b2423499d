#include "Vocabulary/ColliderOverlaps.h"

#include <glm/geometric.hpp>
#include <glm/gtx/norm.hpp>

namespace Varnholt::Common {
namespace {

// The zero vector has no direction.
glm::vec3 Direction(const glm::vec3& vector) {
  const float length = glm::length(vector);
  return length > 1e-5f ? vector / length : glm::vec3(0);
}

// A rectangle around its own origin.
struct LocalRect {
  float HalfWidth;
  float HalfHeight;

  bool ContainsX(float x) const { return -HalfWidth <= x && x <= HalfWidth; }
  bool ContainsZ(float z) const { return -HalfHeight <= z && z <= HalfHeight; }
  bool Contains(const glm::vec3& point) const { return ContainsX(point.x) && ContainsZ(point.z); }
};

LocalRect LocalRectOf(const ColliderData& rect) {
  return {rect.WidthOrRadius / 2, rect.HeightOrAngle / 2};
}

// Where a circle must go to leave the rectangle: past the nearest side, or away from the nearest corner.
std::optional<glm::vec3> PushOutOfRect(const glm::vec3& center, float radius, const LocalRect& rect) {
  const float signX = center.x < 0 ? -1.0f : 1.0f;
  const float signZ = center.z < 0 ? -1.0f : 1.0f;
  const glm::vec3 corner(signX * rect.HalfWidth, 0, signZ * rect.HalfHeight);
  const float toSideX = std::abs(corner.x - center.x);
  const float toSideZ = std::abs(corner.z - center.z);
  if (rect.Contains(center)) {
    return toSideX < toSideZ ? glm::vec3(corner.x + signX * radius, 0, center.z)
                             : glm::vec3(center.x, 0, corner.z + signZ * radius);
  }
  const float distance = radius + RoundingErrorProtection;
  if (rect.ContainsX(center.x)) {
    if (toSideZ >= radius) return std::nullopt;
    return glm::vec3(center.x, 0, corner.z + signZ * distance);
  }
  if (rect.ContainsZ(center.z)) {
    if (toSideX >= radius) return std::nullopt;
    return glm::vec3(corner.x + signX * distance, 0, center.z);
  }
  const glm::vec3 fromCorner = center - corner;
  if (glm::length2(fromCorner) >= radius * radius) return std::nullopt;
  return corner + distance * Direction(fromCorner);
}

}  // namespace

bool DoCirclesOverlap(const glm::vec3& center1, float radius1, const glm::vec3& center2, float radius2) {
  const float reach = radius1 + radius2;
  return glm::distance2(center1, center2) < reach * reach;
}

bool DoesCircleOverlapRect(const glm::vec3& center, float radius, const ColliderData& rect) {
  return PushOutOfRect(rect.Transform.InverseTransformPoint(center), radius, LocalRectOf(rect)).has_value();
}

bool IsPointInRect(const glm::vec3& point, const ColliderData& rect) {
  return LocalRectOf(rect).Contains(rect.Transform.InverseTransformPoint(point));
}

std::optional<glm::vec3> PushOut(const glm::vec3& center, float radius, const ColliderData& other) {
  const C_Transform& place = other.Transform;
  if (other.ColliderType == ColliderType::Circle) {
    // A body that was pushed to the rim does not overlap, whatever rounding made of its place.
    if (!DoCirclesOverlap(center, radius - RoundingErrorProtection, place.Position, other.WidthOrRadius))
      return std::nullopt;
    return place.Position + (other.WidthOrRadius + radius) * Direction(center - place.Position);
  }
  if (other.ColliderType != ColliderType::Rect) return std::nullopt;
  const std::optional<glm::vec3> local =
      PushOutOfRect(place.InverseTransformPoint(center), radius, LocalRectOf(other));
  if (!local) return std::nullopt;
  return place.TransformPoint(*local);
}

}  // namespace Varnholt::Common
