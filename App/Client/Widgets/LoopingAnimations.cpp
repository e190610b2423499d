/*
 * Builds the endless tweens of several ornaments. The base class calls Start when the object is
 * enabled, keeps the tweens it returns and kills them when the object is disabled, so each Start
 * only describes the motion. All of them set their first value with From, so a restart does not
 * depend on where the last run was cut off.
 */
#include "App/Client/Widgets/LoopingAnimations.h"

#include "App/Client/Settings/SettingsManager.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/CanvasGroup.h"

namespace Varnholt::Client {

using Engine::CanvasGroup;
using Engine::LoopMode;
using Engine::Tween;

DESCRIBE_COMPONENT(EnabledShine);
DESCRIBE_COMPONENT(FadeInOutAnimation, _obj, _duration);
DESCRIBE_COMPONENT(FloatingAnimation, _startPoint, _endPoint, _movableObject, _timeInSeconds, _ease);
DESCRIBE_COMPONENT_WITH(SparklesAnimation, .Count("_parts", 1), _parts, _delayInSeconds, _loopTimeInSeconds);
DESCRIBE_COMPONENT(SpinAnimation, _rotationDuration);

namespace {

// Fades in and out for ever. Each way takes `duration` seconds.
Tween Pulse(CanvasGroup& group, float duration) {
  return Engine::Animate(group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 1, duration)
      .From(0)
      .Ease(Engine::Ease::InOutSine)
      .Loops(-1, LoopMode::BackAndForth);
}

// A full turn at constant speed ends as it began, so starting over shows no jump.
Tween Spin(Engine::SceneObject& object, float duration) {
  return Engine::SpinLocalTo(object, {0, 0, 360}, duration)
      .From(glm::vec3(0))
      .Ease(Engine::Ease::Linear)
      .Loops(-1);
}

}  // namespace

std::vector<Tween> EnabledShine::Start() {
  const Common::UISettings& settings =
      Common::ManagerFactory::Get<SettingsManager>().GetGameSettings().UISettings;
  // Pulse takes the time of one way, hence the half: a setting of 2 gives 1 second in and 1 second
  // out.
  return {Spin(Object(), settings.DoubleGatherEnableRotateDuration),
          Pulse(*Object().Find<CanvasGroup>(), settings.DoubleGatherEnableFadeDuration / 2)};
}

std::vector<Tween> FadeInOutAnimation::Start() {
  return {Pulse(*_obj, _duration)};
}

std::vector<Tween> FloatingAnimation::Start() {
  // Both points are read here once, so moving them has no effect until the next start. The
  // positions are local, and match the points on screen only if all three objects share a parent
  // space.
  const glm::vec3 start = _startPoint->GetTransform().LocalPosition();
  const glm::vec3 end = _endPoint->GetTransform().LocalPosition();
  return {Engine::MoveLocalTo(*_movableObject, end, _timeInSeconds / 2)
              .From(start)
              .Ease(_ease)
              .Loops(-1, LoopMode::BackAndForth)};
}

std::vector<Tween> SparklesAnimation::Start() {
  std::vector<Tween> tweens;
  for (size_t i = 0; i < _parts.size(); ++i) {
    // The delay grows with the index: at 0.2 s, the first part starts at once, the second after
    // 0.2 s and the third after 0.4 s.
    tweens.push_back(Engine::ScaleTo(*_parts[i], 1, _loopTimeInSeconds / 2)
                         .From(0)
                         .Delay(_delayInSeconds * static_cast<float>(i))
                         .Loops(-1, LoopMode::BackAndForth));
  }
  return tweens;
}

std::vector<Tween> SpinAnimation::Start() {
  return {Spin(Object(), _rotationDuration)};
}

}  // namespace Varnholt::Client
