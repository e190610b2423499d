#include "Engine/Render/World/Shore.h"

#include "Engine/Scene/ComponentClass.h"

namespace Engine {

DESCRIBE_COMPONENT(Shore, Form, Radius);

glm::vec2 Shore::Center() const {
  const glm::vec3 position = Object().GetTransform().Position();
  return {position.x, position.z};
}

float Shore::Size() const {
  return Radius * Object().GetTransform().Scale().x;
}

float Shore::DistanceTo(const glm::vec2& point) const {
  const glm::vec2 away = glm::abs(point - Center());
  const float fromMiddle =
      Form == Outline::Round ? glm::length(away) : std::max(away.y, 0.8660254f * away.x + 0.5f * away.y);
  return fromMiddle - Size();
}

}  // namespace Engine
