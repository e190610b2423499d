/*
 * Throws the set number of chips and asks for the success vibration whenever the component is
 * enabled, so no other code has to start it.
 */
#include "App/Client/Widgets/Celebration.h"

#include "App/Client/Vibration/VibrationManager.h"
#include "App/Client/Widgets/Confetti.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(Celebration, _confetti, _chips);

void Celebration::OnEnabled() {
  _confetti->Throw(_chips);
  Common::ManagerFactory::Get<VibrationManager>().PlayVibration(Common::VibrationPlacement::SuccessUIButton);
}

}  // namespace Varnholt::Client
