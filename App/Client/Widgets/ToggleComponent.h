#pragma once

#include <functional>

#include "Engine/Core/Subscription.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Button;
class Record;
class SceneObject;
}  // namespace Engine

namespace Varnholt::Client {

// A switch that the player turns on and off.
class ToggleComponent final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // Only the player's taps call the action, with the new state.
  void SetData(bool isEnabled, std::function<void(bool)> onToggle);

 private:
  void OnCreated() override;
  void Show(bool isEnabled);

  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::SceneObject> _enabledView, _disabledView;
  bool _isEnabled = false;
  std::function<void(bool)> _onToggle;
  Engine::Subscription _clicks;
};

}  // namespace Varnholt::Client
