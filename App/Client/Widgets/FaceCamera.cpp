/*
 * Gives the label the main camera's own rotation, so that it lies parallel to the screen; without
 * a main camera it stays as it is.
 */
#include "App/Client/Widgets/FaceCamera.h"

#include "Engine/Scene/Camera.h"
#include "Engine/Scene/SceneObject.h"

namespace Varnholt::Client {

void FaceCamera(Engine::SceneObject& label) {
  if (const Engine::Camera* const camera = Engine::Camera::Main())
    label.GetTransform().SetRotation(camera->Object().GetTransform().Rotation());
}

}  // namespace Varnholt::Client
