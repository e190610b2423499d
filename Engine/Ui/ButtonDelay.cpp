#include "Engine/Ui/ButtonDelay.h"

#include "Engine/Ui/CanvasGroup.h"

namespace Engine {

Routine WaitCommonButtonDelay(std::function<void()> onStart, std::function<void()> onEnd) {
  onStart();
  co_await Frames(4);
  onEnd();
}

void IgnoreQuickTaps(CanvasGroup& group) {
  const auto takeTouches = [group = Ref(group)](bool isOn) {
    return [group, isOn] {
      if (group) group->SetBlocksTouches(isOn);
    };
  };
  // No object hosts this routine, because it must end even if the group is hidden meanwhile.
  StartRoutine(WaitCommonButtonDelay(takeTouches(false), takeTouches(true)));
}

}  // namespace Engine
