#pragma once

#include <glm/vec3.hpp>
#include <map>
#include <vector>

#include "Engine/Records/Enum.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

DESCRIBED_ENUM(StandardAnimationType, DefaultScaleBounce = 0, DefaultScaleIn = 1, DefaultScaleOut = 2,
               DefaultScaleBackBounce = 3, DefaultFadeIn = 4, DefaultFadeOut = 5, GatherResourceScaleIn = 6,
               GatherResourceScaleOut = 7, DefaultScaleXBounceFrom0 = 8, ScaleInBounceFromHalf = 9);
// What an animation changes.
DESCRIBED_ENUM(StandardAnimationSubType, Scale = 0, Opaque = 1, ScaleX = 2);

struct StandardAnimationConfig {
  static const Engine::Record& Description();

  float AnimationDuration = 0;
  StandardAnimationSubType SubType = StandardAnimationSubType::Scale;
  // Stepped through in order; the first is where it begins.
  std::vector<float> Values;

  // The time from one value to the next.
  float StepDuration() const;
};

// How things on the screen appear, bounce, shake and go. Times are seconds.
struct StandardAnimationTypesConfig {
  static const Engine::Record& Description();

  float AnimationPromptDelayDuration = 1;
  float PopupAppearTime = 0.3f, PopupDisappearTime = 0.3f;
  std::map<StandardAnimationType, StandardAnimationConfig> AnimationTypeConfigs;

  // Numbers of damage begin above their place and a little aside.
  float AnimationDamageMoveDuration = 1;
  float XSlideValue = 0.5f;
  float YMoveValue = 2;
  // Gathered things rise.
  float AnimationGatherResourceFullDuration = 1;
  float AnimationGatherResourceMoveUpDuration = 1;
  float GatherResourceYMoveValue = 2;

  float ShakeAnimationDuration = 0.7f;
  float ShakeAnimationFrequency = 5;
  // Degrees.
  std::vector<glm::vec3> ShakeAnimationRotations;
};

}  // namespace Varnholt::Common
