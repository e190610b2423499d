#include "App/Client/Sounds/SoundButton.h"

#include <stdexcept>

#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"

namespace Varnholt::Client {

using Common::ManagerFactory;

DESCRIBE_COMPONENT(SoundButton, _soundType, _vibrationAvailable, _vibrationPlacement);

void SoundButton::OnCreated() {
  Engine::Button* const button = Object().Find<Engine::Button>();
  if (!button) throw std::runtime_error("There is no button to be heard");
  _clicks = button->Clicked.Subscribe([this] {
    ManagerFactory::Get<SoundManager>().PlaySound(_soundType);
    if (_vibrationAvailable) ManagerFactory::Get<VibrationManager>().PlayVibration(_vibrationPlacement);
  });
  // A button that a closing window holds back says nothing.
  _refusals = button->Refused.Subscribe([this, button] {
    if (!button->IsInteractable()) Refuse();
  });
}

void SoundButton::Refuse() {
  ManagerFactory::Get<SoundManager>().PlaySound(Common::SoundType::CloseButton);
  _shaking.CompleteAndKill();
  _shaking = Engine::ShakeRotation(Object(), {0, 0, 3}, 0.3, 5, 0).TiedTo(Object());
}

}  // namespace Varnholt::Client
