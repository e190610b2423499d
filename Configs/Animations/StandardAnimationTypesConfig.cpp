#include "Configs/Animations/StandardAnimationTypesConfig.h"

#include <algorithm>

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(StandardAnimationConfig, AnimationDuration, SubType, Values);
DESCRIBE(StandardAnimationTypesConfig, AnimationPromptDelayDuration, PopupAppearTime, PopupDisappearTime,
         AnimationTypeConfigs, AnimationDamageMoveDuration, XSlideValue, YMoveValue,
         AnimationGatherResourceFullDuration, AnimationGatherResourceMoveUpDuration, GatherResourceYMoveValue,
         ShakeAnimationDuration, ShakeAnimationFrequency, ShakeAnimationRotations);

float StandardAnimationConfig::StepDuration() const {
  return AnimationDuration / std::max<float>(1, static_cast<float>(Values.size()) - 1);
}

}  // namespace Varnholt::Common
