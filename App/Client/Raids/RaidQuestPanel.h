#pragma once

#include "App/Client/Ui/IUIView.h"
#include "App/Common/Components/Raids.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
class Button;
class Record;
class Slider;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class Confetti;

// On a raid: how many monsters are beaten, and the reward once all are.
class RaidQuestPanel final : public Engine::Component, public IUIView {
 public:
  static const Engine::Record& Description();

  void SetWorld(Engine::World& world) override;
  void Reset() override;

 private:
  void ShowState(Common::RaidState state);
  void Celebrate();

  Engine::Ref<Engine::SceneObject> _activeQuestPanel;
  Engine::Ref<Engine::Slider> _progressSlider;
  Engine::Ref<Engine::Text> _progressText;
  Engine::Ref<Engine::Button> _completeButton;
  Engine::Ref<Confetti> _confetti;

  Engine::Subscriptions _subscriptions;
  // Draws the eye to the reward for as long as it waits.
  Engine::Tween _hint;
};

}  // namespace Varnholt::Client
