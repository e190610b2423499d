#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <optional>

namespace Engine {

class SceneObject;

// Decides where an object is from something else, as a rectangle does from its anchors.
class Placer {
 public:
  // Corrects the place that the object had last. It is asked whenever the place is read after a change, so a
  // layout may wait until then. When its answer changes, it calls Transform::MarkChanged.
  virtual void Place(glm::vec3& localPosition, glm::vec3& localScale) = 0;
  // Someone has set the position, this far from the old one.
  virtual void Move(const glm::vec3& offset) = 0;

  // The object was moved, turned or scaled within its parent.
  virtual void OnMoved() {}
  virtual void OnParentChanged() {}
  // A child has come or gone, was switched on or off, or stands elsewhere among the others.
  virtual void OnChildrenChanged() {}

 protected:
  ~Placer() = default;
};

// Pitch, yaw and roll in degrees.
glm::quat AnglesToRotation(const glm::vec3& degrees);
// The rotation that looks along `direction`. None when that is zero.
std::optional<glm::quat> LookRotation(const glm::vec3& direction, const glm::vec3& up = {0, 1, 0});

// Where an object is. Left-handed: x right, y up, z forward; a yaw turns +z towards +x and a positive pitch
// looks down. Angles are degrees: yaw about y, after pitch about x, after roll about z.
class Transform {
 public:
  explicit Transform(SceneObject& object) : _object(object) {}
  Transform(const Transform&) = delete;
  Transform& operator=(const Transform&) = delete;

  const glm::vec3& LocalPosition() const {
    if (_placer) AskPlacer();
    return _localPosition;
  }
  const glm::quat& LocalRotation() const { return _localRotation; }
  const glm::vec3& LocalScale() const {
    if (_placer) AskPlacer();
    return _localScale;
  }
  void SetLocalPosition(const glm::vec3& position);
  void SetLocalRotation(const glm::quat& rotation);
  void SetLocalScale(const glm::vec3& scale);
  void SetLocalScale(float scale) { SetLocalScale(glm::vec3(scale)); }

  glm::vec3 Position() const;
  glm::quat Rotation() const;
  // The scales on the way to the root, multiplied.
  glm::vec3 Scale() const;
  void SetPosition(const glm::vec3& position);
  void SetRotation(const glm::quat& rotation);
  void SetScale(const glm::vec3& scale);

  // Pitch, yaw and roll in [0, 360).
  glm::vec3 LocalAngles() const;
  glm::vec3 Angles() const;
  void SetLocalAngles(const glm::vec3& degrees);
  void SetAngles(const glm::vec3& degrees);

  glm::vec3 Forward() const;
  glm::vec3 Right() const;
  glm::vec3 Up() const;

  // From this object's space to the world's, computed when asked for.
  const glm::mat4& ToWorld() const {
    if (_hasChanged) ComputeToWorld();
    return _toWorld;
  }
  glm::vec3 PointToWorld(const glm::vec3& local) const;
  // With a scale of 0 on the way, the point is the object's own origin.
  glm::vec3 PointToLocal(const glm::vec3& world) const;

  // The placer must stay until it is replaced, or until the object is gone.
  void SetPlacer(Placer* placer);
  Placer* GetPlacer() const { return _placer; }
  // This object and all below it are no longer where they were.
  void MarkChanged();

 private:
  const Transform* Parent() const;
  void AskPlacer() const;
  void SpreadChange();
  void ComputeToWorld() const;

  SceneObject& _object;
  Placer* _placer = nullptr;
  mutable glm::vec3 _localPosition{0};
  glm::quat _localRotation{1, 0, 0, 0};
  mutable glm::vec3 _localScale{1};
  mutable glm::mat4 _toWorld{1};
  // Once an object has changed, all below it have changed, too.
  mutable bool _hasChanged = true;
};

}  // namespace Engine
