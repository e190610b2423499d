#include "App/Client/Workshops/WorkbenchView.h"

#include "Engine/Motion/Animator.h"
#include "Engine/Motion/AnimatorNames.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(
    WorkbenchView,
    .Inherits<WorkshopView>()
        .Callable<&WorkbenchView::OnDoorsClosed>("ClosingAnimationFinishedTriggerCallback")
        .Callable<&WorkbenchView::OnStartOpeningDoors>("OpeningAnimationStartedTriggerCallback"),
    _animator, _closedVfx);

namespace {

[[maybe_unused]] const bool workbenchViewHasNames =
    Engine::RegisterAnimatorNames<WorkbenchView>({"_animator", {"IsOpened"}});

}  // namespace

void WorkbenchView::OnWorkingChanged(bool isWorking) {
  _animator->SetBool("IsOpened", !isWorking);
}

void WorkbenchView::OnDoorsClosed() {
  _closedVfx->SetActive(true);
}
void WorkbenchView::OnStartOpeningDoors() {
  _closedVfx->SetActive(false);
}

}  // namespace Varnholt::Client
