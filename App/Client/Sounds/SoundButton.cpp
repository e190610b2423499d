#include "App/Client/Sounds/SoundButton.h"

#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

using Common::ManagerFactory;

DESCRIBE_COMPONENT_WITH(SoundButton, .Inherits<Engine::Button>(), _soundType, _vibrationPlacement);

void SoundButton::OnClicked(const Engine::Pointer& pointer) {
  if (CanAct()) {
    ManagerFactory::Get<SoundManager>().PlaySound(_soundType);
    ManagerFactory::Get<VibrationManager>().PlayVibration(_vibrationPlacement);
  } else {
    OnNonInteractableClick.Publish();
  }
  Button::OnClicked(pointer);
}

}  // namespace Varnholt::Client
