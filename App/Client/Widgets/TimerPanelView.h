#pragma once

#include "Engine/Core/Subscription.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
class SceneObject;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// A time that is left, beside a picture of a clock.
class TimerPanelView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetTargetTime(float seconds);

 private:
  void OnCreated() override;
  void UpdateLocaleView();

  Engine::Ref<Engine::SceneObject> _icon;
  Engine::Ref<Engine::Text> _timerText;
  // Whether the clock makes room for the wide signs of some languages.
  bool _autoFormat = true;
  Engine::Subscription _localeChanges;
};

}  // namespace Varnholt::Client
