#include "KW/Common/TransformExtensions.h"

namespace KW {
namespace {

glm::vec3 Replace(glm::vec3 values, int axis, float value) {
  values[axis] = value;
  return values;
}

void SetLocal(Engine::Transform& transform, int axis, float value) {
  transform.SetLocalPosition(Replace(transform.LocalPosition(), axis, value));
}
void SetWorld(Engine::Transform& transform, int axis, float value) {
  transform.SetPosition(Replace(transform.Position(), axis, value));
}
void SetLocalAngle(Engine::Transform& transform, int axis, float degrees) {
  transform.SetLocalAngles(Replace(transform.LocalAngles(), axis, degrees));
}

}  // namespace

void SetLocalX(Engine::Transform& transform, float x) {
  SetLocal(transform, 0, x);
}
void SetLocalY(Engine::Transform& transform, float y) {
  SetLocal(transform, 1, y);
}
void SetLocalZ(Engine::Transform& transform, float z) {
  SetLocal(transform, 2, z);
}
void SetWorldX(Engine::Transform& transform, float x) {
  SetWorld(transform, 0, x);
}
void SetWorldY(Engine::Transform& transform, float y) {
  SetWorld(transform, 1, y);
}
void SetWorldZ(Engine::Transform& transform, float z) {
  SetWorld(transform, 2, z);
}

void SetWorldPosition(Engine::Transform& transform, std::optional<float> x, std::optional<float> y,
                      std::optional<float> z) {
  const glm::vec3 old = transform.Position();
  transform.SetPosition({x.value_or(old.x), y.value_or(old.y), z.value_or(old.z)});
}

void SetLocalRotationX(Engine::Transform& transform, float pitch) {
  SetLocalAngle(transform, 0, pitch);
}
void SetLocalRotationY(Engine::Transform& transform, float yaw) {
  SetLocalAngle(transform, 1, yaw);
}
void SetLocalRotationZ(Engine::Transform& transform, float roll) {
  SetLocalAngle(transform, 2, roll);
}

std::vector<Engine::SceneObject*> EnumerateChildren(const Engine::SceneObject& parent, bool isRecursive) {
  std::vector<Engine::SceneObject*> children;
  ForEachChild(
      parent, [&](Engine::SceneObject& child) { children.push_back(&child); }, isRecursive);
  return children;
}

}  // namespace KW
