#include "Engine/Render/World/Shore.h"

#include "Engine/Render/World/Water.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {

DESCRIBE_COMPONENT(Shore, Form, Radius);

glm::vec2 Shore::Center() const {
  const glm::vec3 position = Object().GetTransform().Position();
  return {position.x, position.z};
}

float Shore::Size() const {
  const Transform& transform = Object().GetTransform();
  const float size = Radius * transform.Scale().x;
  if (Form == Outline::Round) return size;
  // The sea grows pale over land that comes up, and breaks on it once it is out.
  constexpr float SurfHeight = 0.25f;
  constexpr float Steepness = 8;
  return size - Steepness * std::max(0.0f, Water::Level + SurfHeight - transform.Position().y);
}

float Shore::DistanceTo(const glm::vec2& point) const {
  const glm::vec2 away = glm::abs(point - Center());
  const float fromMiddle =
      Form == Outline::Round ? glm::length(away) : std::max(away.y, 0.8660254f * away.x + 0.5f * away.y);
  return fromMiddle - Size();
}

}  // namespace Engine
