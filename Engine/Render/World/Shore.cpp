#include "Engine/Render/World/Shore.h"

#include "Engine/Render/World/Water.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {
namespace {

// The sea grows pale over land that comes up, and breaks on it once it is out.
float CoveredByWater(float height) {
  constexpr float SurfHeight = 0.25f;
  constexpr float Steepness = 8;
  return Steepness * std::max(0.0f, Water::Level + SurfHeight - height);
}

}  // namespace

DESCRIBE_COMPONENT(Shore, Form, Radius);

Shore::Line Shore::FindLine() const {
  const Transform& transform = Object().GetTransform();
  const glm::vec3 position = transform.Position();
  const float covered = Form == Outline::Hex ? CoveredByWater(position.y) : 0;
  return {Form, {position.x, position.z}, Radius * transform.Scale().x - covered};
}

float Shore::Line::DistanceTo(const glm::vec2& point) const {
  const glm::vec2 away = glm::abs(point - Center);
  const float fromMiddle =
      Form == Outline::Round ? glm::length(away) : std::max(away.y, 0.8660254f * away.x + 0.5f * away.y);
  return fromMiddle - Size;
}

}  // namespace Engine
