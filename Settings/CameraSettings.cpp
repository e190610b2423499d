/*
 * Describes the camera's settings, with limits on two of them, and works out the camera's offset
 * from its target when none is stated.
 */
#include "Settings/CameraSettings.h"

#include "Engine/Records/Record.h"
#include "Engine/Scene/Transform.h"

namespace Varnholt::Common {

DESCRIBE(CameraMovingTimesSettings, CameraMovingTime, CameraRotationTime);
DESCRIBE_WITH(CameraSettings, .MoreThan("ViewInFights", 0).AtMost("FieldOfView", 170), Rotation, CameraOffset,
              Framing, LeanToNewLand, ViewInFights, IsOrthographic, FieldOfView, CameraMovingType,
              DependenceType, CameraTargetDistanceFromHero, AverageCameraSpeed, PositionCameraAnimationTime,
              CameraMovingEase, AverageRotationCameraSpeed, RotationCameraAnimationTime, CameraRotationEase,
              SquaredDelta, CameraMovingByRotationEase, HeroCameraMoving, QuestCameraMoving);

glm::vec3 CameraSettings::Offset() const {
  constexpr float Distance = 40.932f;
  // Steps back from the target against the direction of view: angles of 0 give (0, 0, -40.932). A
  // stated CameraOffset replaces this entirely, even if it doesn't fit Rotation.
  return CameraOffset.value_or(Engine::AnglesToRotation(Rotation) * glm::vec3(0, 0, -Distance));
}

}  // namespace Varnholt::Common
