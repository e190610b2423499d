#pragma once

#include <optional>

#include "App/Common/Colliders/ColliderData.h"

namespace Varnholt::Common {

struct ColliderConfig;
struct InteractionAreaConfig;

// Moves and turns a shape of the design data to where its object stands.
ColliderData GetColliderData(const ColliderConfig& config, const C_Transform& object);
ColliderData GetInteractionAreaColliderData(const C_Transform& object, const InteractionAreaConfig& area);

// Who moves is a circle. Shapes that only touch do not overlap.
bool DoCirclesOverlap(const glm::vec3& center1, float radius1, const glm::vec3& center2, float radius2);
bool DoesCircleOverlapRect(const glm::vec3& center, float radius, const ColliderData& rect);
bool IsPointInRect(const glm::vec3& point, const ColliderData& rect);
// Sectors overlap nothing.
bool AreCollidersOverlaps(const ColliderData& circle, const ColliderData& other);

// Where the circle must go to leave the other shape; none when they do not overlap.
std::optional<glm::vec3> PushOut(const glm::vec3& center, float radius, const ColliderData& other);

// Keeps what was pushed out from touching the same line again.
inline constexpr float RoundingErrorProtection = 0.001f;

}  // namespace Varnholt::Common
