#pragma once

#include <glm/vec3.hpp>

#include "Engine/Motion/Tween.h"

// Ready-made tweens of an object's place. Without "Local" they work in the world's space. Angles are degrees.
namespace Engine {

enum class Axis { X, Y, Z };

ValueTween<glm::vec3> MoveTo(SceneObject& object, const glm::vec3& point, double seconds);
ValueTween<float> MoveTo(SceneObject& object, Axis axis, float value, double seconds);
ValueTween<glm::vec3> MoveLocalTo(SceneObject& object, const glm::vec3& point, double seconds);
ValueTween<float> MoveLocalTo(SceneObject& object, Axis axis, float value, double seconds);
// Lands on the other object, however that one moves meanwhile.
Tween MoveOnto(SceneObject& object, SceneObject& other, double seconds);
// Along a smooth curve that passes `via`.
Tween MoveThrough(SceneObject& object, const glm::vec3& via, const glm::vec3& point, double seconds);

// The shortest way round.
ValueTween<glm::quat> TurnTo(SceneObject& object, const glm::quat& rotation, double seconds);
ValueTween<glm::quat> TurnLocalTo(SceneObject& object, const glm::quat& rotation, double seconds);
// Each angle runs to its new value, through full turns if that is far.
ValueTween<glm::vec3> SpinLocalTo(SceneObject& object, const glm::vec3& angles, double seconds);
// Adds the angles about the object's own axes.
Tween TurnBy(SceneObject& object, const glm::vec3& angles, double seconds);

enum class Aim { Once, Always };
// Turns until the object looks at the point. Always: aims anew at each step, for an object that moves.
Tween LookAt(SceneObject& object, const glm::vec3& point, double seconds, Aim aim = Aim::Once);

ValueTween<glm::vec3> ScaleTo(SceneObject& object, const glm::vec3& scale, double seconds);
ValueTween<glm::vec3> ScaleTo(SceneObject& object, float scale, double seconds);
ValueTween<float> ScaleTo(SceneObject& object, Axis axis, float scale, double seconds);

// Swings out by up to `strength` degrees on each axis and calms down. `randomness` turns each swing's
// direction by up to so many degrees.
Tween ShakeRotation(SceneObject& object, const glm::vec3& strength, double seconds, int swings = 10,
                    float randomness = 90.0f);
// Out by a vector and back. Elasticity 0 never passes the start on its way back, 1 swings as far to the other
// side.
Tween PunchScale(SceneObject& object, const glm::vec3& by, double seconds, int swings = 10,
                 float elasticity = 1.0f);

}  // namespace Engine
