/*
 * Builds a tween in which X and Z widen together while Y runs through its list of heights one
 * after the other, which makes the bounce.
 */
#include "App/Client/Animations/GrowingAnimation.h"

#include "Engine/Motion/TransformTweens.h"
#include "Settings/AnimationSettings.h"

namespace Varnholt::Client {

using Engine::Axis;
using Engine::ScaleTo;

Engine::Tween GrowTo(Engine::SceneObject& object, const Common::GrowingAnimationSettings& settings,
                     float scale) {
  const Engine::Tween heights = Engine::Sequence();
  // Heights are factors of the scale: 1.2 with a scale of 2 gives 2.4.
  for (const float height : settings.ScaleYSequence)
    heights.Append(ScaleTo(object, Axis::Y, height * scale, settings.ScaleYSequenceStepDuration()));
  const float width = settings.ScaleFirstValue * scale;
  return Engine::Sequence()
      .Append(ScaleTo(object, Axis::X, width, settings.ScaleFirstDuration))
      .Join(ScaleTo(object, Axis::Z, width, settings.ScaleFirstDuration))
      .Join(heights);
}

}  // namespace Varnholt::Client
