#pragma once

#include "App/Client/Ui/IUIView.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
class Button;
class Record;
class Slider;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// On a raid: how many monsters are beaten, and the reward once all are.
class RaidQuestPanel final : public Engine::Component, public IUIView {
 public:
  static const Engine::Record& Description();

  void SetWorld(Engine::World& world) override;
  void Reset() override;

 private:
  Engine::Ref<Engine::SceneObject> _activeQuestPanel;
  Engine::Ref<Engine::Slider> _progressSlider;
  Engine::Ref<Engine::Text> _progressText;
  Engine::Ref<Engine::Button> _completeButton;

  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt::Client
