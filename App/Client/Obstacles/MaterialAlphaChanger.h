#pragma once

#include <functional>

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Model;
class Record;
}  // namespace Engine

namespace Varnholt::Client {

// Lets a model fade, or change another number of its material, for scenes.
class MaterialAlphaChanger : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // Takes the place of a change that is still running.
  void SetAlpha(float value, double seconds, std::function<void()> finished = {});

 protected:
  // Where the change ends when this value is asked for.
  virtual float ChangeFinishValue(float value) const { return value; }

 private:
  Engine::Ref<Engine::Model> _renderer;
  Engine::Ease _changeEase;
  // Whether a change that is replaced counts as finished.
  bool _completeOnKill = false;
  std::string _materialAlphaPropertyName = "_Alpha";

  Engine::Tween _change;
};

}  // namespace Varnholt::Client
