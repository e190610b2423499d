#include "Engine/Scene/Transform.h"

#include <cmath>

#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

constexpr float Tiny = 1e-5f;

float ToDegrees(float radians) {
  const float degrees = glm::degrees(radians);
  const float positive = degrees < 0 ? degrees + 360 : degrees;
  return positive < 360 ? positive : 0;
}

glm::vec3 ToAngles(const glm::quat& rotation) {
  const glm::mat3 axes = glm::mat3_cast(rotation);
  const glm::vec3 &right = axes[0], &up = axes[1], &forward = axes[2];
  const float level = std::hypot(forward.x, forward.z);
  const float pitch = std::atan2(-forward.y, level);
  // Straight up or down, yaw and roll turn about the same axis: all of it counts as yaw.
  if (level < Tiny) return {ToDegrees(pitch), ToDegrees(std::atan2(-right.z, right.x)), 0};
  return {ToDegrees(pitch), ToDegrees(std::atan2(forward.x, forward.z)),
          ToDegrees(std::atan2(right.y, up.y))};
}

glm::quat LookAlong(const glm::vec3& forward, const glm::vec3& up) {
  const glm::vec3 right = glm::cross(up, forward);
  if (glm::length(right) < Tiny) return glm::quat(glm::vec3(0, 0, 1), forward);
  const glm::vec3 x = glm::normalize(right);
  return glm::quat_cast(glm::mat3(x, glm::cross(forward, x), forward));
}

}  // namespace

glm::quat AnglesToRotation(const glm::vec3& degrees) {
  const glm::vec3 angles = glm::radians(degrees);
  return glm::angleAxis(angles.y, glm::vec3(0, 1, 0)) * glm::angleAxis(angles.x, glm::vec3(1, 0, 0)) *
         glm::angleAxis(angles.z, glm::vec3(0, 0, 1));
}

std::optional<glm::quat> LookRotation(const glm::vec3& direction, const glm::vec3& up) {
  const float length = glm::length(direction);
  if (length < Tiny || !std::isfinite(length)) return std::nullopt;
  return LookAlong(direction / length, up);
}

void Transform::SetLocalPosition(const glm::vec3& position) {
  if (_placer) _placer->Move(position - LocalPosition());
  _localPosition = position;
  MarkChanged();
}

// Objects that face the camera are turned in each frame, mostly to the rotation that they have.
void Transform::SetLocalRotation(const glm::quat& rotation) {
  if (rotation == _localRotation) return;
  _localRotation = rotation;
  MarkChanged();
}

void Transform::SetLocalScale(const glm::vec3& scale) {
  _localScale = scale;
  MarkChanged();
}

glm::vec3 Transform::Position() const {
  return glm::vec3(ToWorld()[3]);
}

glm::quat Transform::Rotation() const {
  const Transform* const parent = Parent();
  return parent ? parent->Rotation() * _localRotation : _localRotation;
}

glm::vec3 Transform::Scale() const {
  const Transform* const parent = Parent();
  return parent ? parent->Scale() * LocalScale() : LocalScale();
}

void Transform::SetPosition(const glm::vec3& position) {
  const Transform* const parent = Parent();
  SetLocalPosition(parent ? parent->PointToLocal(position) : position);
}

void Transform::SetRotation(const glm::quat& rotation) {
  const Transform* const parent = Parent();
  SetLocalRotation(parent ? glm::normalize(glm::conjugate(parent->Rotation()) * rotation) : rotation);
}

void Transform::SetScale(const glm::vec3& scale) {
  const Transform* const parent = Parent();
  const glm::vec3 base = parent ? parent->Scale() : glm::vec3(1);
  glm::vec3 local = _localScale;
  for (int axis = 0; axis < 3; ++axis) {
    if (base[axis] != 0) local[axis] = scale[axis] / base[axis];
  }
  SetLocalScale(local);
}

glm::vec3 Transform::LocalAngles() const {
  return ToAngles(_localRotation);
}
glm::vec3 Transform::Angles() const {
  return ToAngles(Rotation());
}
void Transform::SetLocalAngles(const glm::vec3& degrees) {
  SetLocalRotation(AnglesToRotation(degrees));
}
void Transform::SetAngles(const glm::vec3& degrees) {
  SetRotation(AnglesToRotation(degrees));
}

glm::vec3 Transform::Forward() const {
  return Rotation() * glm::vec3(0, 0, 1);
}
glm::vec3 Transform::Right() const {
  return Rotation() * glm::vec3(1, 0, 0);
}
glm::vec3 Transform::Up() const {
  return Rotation() * glm::vec3(0, 1, 0);
}

glm::vec3 Transform::PointToWorld(const glm::vec3& local) const {
  return glm::vec3(ToWorld() * glm::vec4(local, 1));
}

glm::vec3 Transform::PointToLocal(const glm::vec3& world) const {
  const glm::mat3 axes(ToWorld());
  if (!std::isnormal(glm::determinant(axes))) return glm::vec3(0);
  return glm::inverse(axes) * (world - Position());
}

void Transform::SetPlacer(Placer* placer) {
  _placer = placer;
  MarkChanged();
}

void Transform::MarkChanged() {
  if (_placer) _placer->OnMoved();
  SpreadChange();
}

void Transform::SpreadChange() {
  if (_hasChanged) return;
  _hasChanged = true;
  for (size_t i = 0; i < _object.ChildCount(); ++i) _object.Child(i).GetTransform().SpreadChange();
}

const Transform* Transform::Parent() const {
  const SceneObject* const parent = _object.Parent();
  return parent ? &parent->GetTransform() : nullptr;
}

void Transform::AskPlacer() const {
  if (_hasChanged) _placer->Place(_localPosition, _localScale);
}

void Transform::ComputeToWorld() const {
  const glm::vec3 position = LocalPosition();
  const glm::mat3 axes = glm::mat3_cast(_localRotation);
  const Transform* const parent = Parent();
  if (!parent) {
    _toWorld = glm::mat4(glm::vec4(axes[0] * _localScale.x, 0), glm::vec4(axes[1] * _localScale.y, 0),
                         glm::vec4(axes[2] * _localScale.z, 0), glm::vec4(position, 1));
  } else {
    const glm::mat4& base = parent->ToWorld();
    const glm::mat3 baseAxes(base);
    _toWorld = glm::mat4(glm::vec4(baseAxes * axes[0] * _localScale.x, 0),
                         glm::vec4(baseAxes * axes[1] * _localScale.y, 0),
                         glm::vec4(baseAxes * axes[2] * _localScale.z, 0), base * glm::vec4(position, 1));
  }
  _hasChanged = false;
}

}  // namespace Engine
