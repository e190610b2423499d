#pragma once

#include <vector>

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class CanvasGroup;
class Record;
class SceneObject;
}  // namespace Engine

namespace Varnholt::Client {

// Ornaments that move for as long as they are seen. Each starts anew when its object is shown.
class LoopingAnimation : public Engine::Component {
 protected:
  virtual std::vector<Engine::Tween> Start() = 0;

 private:
  void OnEnabled() override { _tweens = Start(); }
  void OnDisabled() override {
    for (const Engine::Tween& tween : _tweens) tween.Kill();
  }

  std::vector<Engine::Tween> _tweens;
};

class FadeInOutAnimation final : public LoopingAnimation {
 public:
  static const Engine::Record& Description();

 private:
  std::vector<Engine::Tween> Start() override;

  Engine::Ref<Engine::CanvasGroup> _obj;
  float _duration = 1;
};

// A shine on the button of a bonus that is running.
class EnabledShine final : public LoopingAnimation {
 public:
  static const Engine::Record& Description();

 private:
  std::vector<Engine::Tween> Start() override;
};

// Moves an object from one point to the other and back in the given time.
class FloatingAnimation final : public LoopingAnimation {
 public:
  static const Engine::Record& Description();

 private:
  std::vector<Engine::Tween> Start() override;

  Engine::Ref<Engine::SceneObject> _startPoint, _endPoint, _movableObject;
  float _timeInSeconds = 1;
  Engine::Ease _ease = Engine::Ease::InOutSine;
};

// The parts grow and shrink, each a little later than the one before.
class SparklesAnimation final : public LoopingAnimation {
 public:
  static const Engine::Record& Description();

 private:
  std::vector<Engine::Tween> Start() override;

  std::vector<Engine::Ref<Engine::SceneObject>> _parts;
  float _delayInSeconds = 0.2f, _loopTimeInSeconds = 1;
};

class SpinAnimation final : public LoopingAnimation {
 public:
  static const Engine::Record& Description();

 private:
  std::vector<Engine::Tween> Start() override;

  float _rotationDuration = 1;
};

}  // namespace Varnholt::Client
