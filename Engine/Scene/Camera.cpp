/*
 * Converts between world, view and pixels for a camera, and keeps a list of all living cameras
 * from which Main chooses. The conversions rest on PixelSize and HalfExtent, so a change to either
 * moves picking and drawing together. ToWorld undoes ToScreen.
 */
#include "Engine/Scene/Camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "Engine/App/Screen.h"
#include "Engine/Render/RenderTexture.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {
namespace {

glm::vec2 screenSize = Screen().Size;

std::vector<Camera*>& AllCameras() {
  static std::vector<Camera*> cameras;
  return cameras;
}

}  // namespace

DESCRIBE_COMPONENT(Camera, IsMain, IsOrthographic, OrthographicSize, FieldOfView, Near, Far, LayerMask);

Camera::Camera() {
  AllCameras().push_back(this);
}
Camera::~Camera() {
  std::erase(AllCameras(), this);
}

Camera* Camera::Main() {
  const std::vector<Camera*>& cameras = AllCameras();
  // The search runs backwards, so the newest of several main cameras wins. It may be inactive,
  // which callers have to check.
  const auto found =
      std::find_if(cameras.rbegin(), cameras.rend(), [](Camera* camera) { return camera->IsMain; });
  return found != cameras.rend() ? *found : nullptr;
}

void Camera::SetScreenSize(const glm::vec2& pixels) {
  screenSize = pixels;
}

glm::vec2 Camera::PixelSize() const {
  return _texture ? glm::vec2(_texture->Size) : screenSize;
}

glm::mat4 Camera::ViewMatrix() const {
  const Transform& transform = Object().GetTransform();
  // This undoes the object's placement: first the position, then the rotation, whose conjugate is
  // its inverse. Scale is left out.
  return glm::mat4_cast(glm::conjugate(transform.Rotation())) *
         glm::translate(glm::mat4(1.0f), -transform.Position());
}

glm::vec2 Camera::HalfExtent(float depth) const {
  const float halfHeight =
      IsOrthographic ? OrthographicSize : depth * std::tan(glm::radians(FieldOfView) / 2);
  // With a field of view of 60 degrees, depth 10 gives a half height of about 5.77, and a picture
  // twice as wide as high doubles that for the width.
  return {halfHeight * PixelSize().x / PixelSize().y, halfHeight};
}

glm::mat4 Camera::ProjectionMatrix() const {
  if (!IsOrthographic) {
    return glm::perspectiveLH_NO(glm::radians(FieldOfView), PixelSize().x / PixelSize().y, Near, Far);
  }
  const glm::vec2 half = HalfExtent(0);
  return glm::orthoLH_NO(-half.x, half.x, -half.y, half.y, Near, Far);
}

Ray Camera::RayThrough(const glm::vec2& screenPoint) const {
  const Transform& transform = Object().GetTransform();
  const glm::vec3 onPlane = ToWorld({screenPoint, 1});
  // Orthographic rays are parallel, so each starts at its own point, moved back from depth 1 to
  // the camera's plane.
  if (IsOrthographic) return {onPlane - transform.Forward(), transform.Forward()};
  return {transform.Position(), glm::normalize(onPlane - transform.Position())};
}

glm::vec3 Camera::ToView(const glm::vec3& worldPoint) const {
  const Transform& transform = Object().GetTransform();
  const glm::vec3 seen = glm::conjugate(transform.Rotation()) * (worldPoint - transform.Position());
  // In perspective, depth 0 divides by zero and points behind the camera come out mirrored, so z
  // must be looked at first.
  return {glm::vec2(seen) / HalfExtent(seen.z) * 0.5f + 0.5f, seen.z};
}

glm::vec3 Camera::ToScreen(const glm::vec3& worldPoint) const {
  return ToView(worldPoint) * glm::vec3(PixelSize(), 1);
}

glm::vec3 Camera::ToWorld(const glm::vec3& screenPointAndDepth) const {
  const Transform& transform = Object().GetTransform();
  const float depth = screenPointAndDepth.z;
  const glm::vec2 share = glm::vec2(screenPointAndDepth) / PixelSize() * 2.0f - 1.0f;
  return transform.Position() + transform.Rotation() * glm::vec3(share * HalfExtent(depth), depth);
}

}  // namespace Engine
