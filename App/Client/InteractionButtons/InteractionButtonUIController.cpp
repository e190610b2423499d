#include "App/Client/InteractionButtons/InteractionButtonUIController.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(InteractionButtonUIController, _interactionButton, _interactionButtonText);

void InteractionButtonUIController::OnCreated() {
  _presses = _interactionButton->Clicked.Subscribe([this] { OnInteraction.Publish(); });
}

void InteractionButtonUIController::SetData(const std::string& label) {
  _interactionButtonText->SetText(label);
}

void InteractionButtonUIController::Reset() {
  Common::ManagerFactory::Get<StandardAnimationManager>().TryForceStop(_interactionButton->Object());
  _interactionButton->Object().SetActive(false);
}

void InteractionButtonUIController::SetShown(bool isShown) {
  Common::ManagerFactory::Get<StandardAnimationManager>().SetShown(_interactionButton->Object(), isShown);
}

}  // namespace Varnholt::Client
