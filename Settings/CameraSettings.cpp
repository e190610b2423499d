#include "Settings/CameraSettings.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(CameraMovingTimesSettings, CameraMovingTime, CameraRotationTime);
DESCRIBE(CameraSettings, Rotation, CameraOffset, Framing, LeanToNewLand, ViewInFights, IsOrthographic,
         FieldOfView, CameraMovingType, DependenceType, CameraTargetDistanceFromHero, AverageCameraSpeed,
         PositionCameraAnimationTime, CameraMovingEase, AverageRotationCameraSpeed,
         RotationCameraAnimationTime, CameraRotationEase, SquaredDelta, CameraMovingByRotationEase,
         HeroCameraMoving, QuestCameraMoving);

}  // namespace Varnholt::Common
