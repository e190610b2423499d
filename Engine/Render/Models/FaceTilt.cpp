/*
 * Sets the head's tilt each frame from how directly its parent faces the main camera.
 */
#include "Engine/Render/Models/FaceTilt.h"

#include "Engine/Scene/Camera.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {

DESCRIBE_COMPONENT(FaceTilt);

void FaceTilt::OnFrame() {
  const Camera* const camera = Camera::Main();
  const SceneObject* const body = Object().Parent();
  if (!camera || !body) return;
  const glm::vec3 facing = body->GetTransform().Forward();
  const glm::vec3 view = camera->Object().GetTransform().Forward();
  const glm::vec2 towardsCamera(-view.x, -view.z);
  const float length = glm::length(towardsCamera);
  // A camera that looks straight down leaves a length of 0, which must not divide.
  const float share = length > 0 ? glm::dot(glm::vec2(facing.x, facing.z), towardsCamera) / length : 0;
  // For a level body, facing the camera gives 1.1, cut to 1, and an angle of -25; facing away
  // gives -0.3, cut to -0.1, and 2.5.
  Object().GetTransform().SetLocalAngles({-25 * std::clamp(0.4f + 0.7f * share, -0.1f, 1.0f), 0, 0});
}

}  // namespace Engine
