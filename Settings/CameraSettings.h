#pragma once

#include <glm/vec3.hpp>
#include <optional>

#include "Engine/Motion/Ease.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

// The camera moves with its target, or turns towards it.
DESCRIBED_ENUM(CameraMovingType, Position = 0, Rotation = 1);
// Its moves take as long as the way is, or always the same time.
DESCRIBED_ENUM(CameraAnimationDependenceType, Velocity = 0, Time = 1);

struct CameraMovingTimesSettings {
  static const Engine::Record& Description();

  float CameraMovingTime = 0;
  float CameraRotationTime = 0;
};

struct CameraSettings {
  static const Engine::Record& Description();

  // The camera's angles in degrees.
  glm::vec3 Rotation{50.47f, 337.76f, 0};
  // The way from what it looks at. Unless it is stated, it lies on the line of sight that Rotation gives.
  std::optional<glm::vec3> CameraOffset;
  bool IsOrthographic = true;
  float FieldOfView = 0;
  Common::CameraMovingType CameraMovingType = Common::CameraMovingType::Position;
  CameraAnimationDependenceType DependenceType = CameraAnimationDependenceType::Velocity;
  // The way from the camera's target to the middle of the picture, so that most of it shows what lies ahead.
  glm::vec3 Framing{0};
  // How far the camera leans over to a hex that is being unlocked, as a part of the way there.
  float LeanToNewLand = 0.25f;
  // How much of its usual view it shows while monsters are after the hero.
  float ViewInFights = 1;
  // How far it looks ahead of the hero.
  float CameraTargetDistanceFromHero = 2;

  // A rate: in each second the distance to the target shrinks e^speed times. 0 is at once.
  float AverageCameraSpeed = 3;
  // For the type Time: seconds on the way to another target.
  float PositionCameraAnimationTime = 0;
  Engine::Ease CameraMovingEase = Engine::Ease::InOutCubic;
  // Units a second.
  float AverageRotationCameraSpeed = 3;
  // Nothing uses it: turns take as long as HeroCameraMoving says.
  float RotationCameraAnimationTime = 0;
  Engine::Ease CameraRotationEase = Engine::Ease::OutCubic;
  // A camera that turns only moves once its target is this far away, squared.
  float SquaredDelta = 100;
  Engine::Ease CameraMovingByRotationEase = Engine::Ease::InOutCubic;

  CameraMovingTimesSettings HeroCameraMoving;
  CameraMovingTimesSettings QuestCameraMoving;

  glm::vec3 Offset() const;
};

}  // namespace Varnholt::Common
