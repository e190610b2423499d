#pragma once

#include <string>

#include "Engine/Core/Signal.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Button;
class Record;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// The button that pops up over a switch while the hero stands before it.
class InteractionButtonUIController final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  Engine::Signal<> OnInteraction{"Interaction button pressed"};

  void SetData(const std::string& label);
  void Show() { SetShown(true); }
  void Hide() { SetShown(false); }
  // Hides the button without an animation, because the view may serve another switch next.
  void Reset();

 private:
  void OnCreated() override;
  void SetShown(bool isShown);

  Engine::Ref<Engine::Button> _interactionButton;
  Engine::Ref<Engine::Text> _interactionButtonText;

  Engine::Subscription _presses;
};

}  // namespace Varnholt::Client
