#include "Engine/Ui/ButtonDelay.h"

namespace Engine {

Routine WaitCommonButtonDelay(std::function<void()> onStart, std::function<void()> onEnd) {
  onStart();
  co_await Frames(4);
  onEnd();
}

}  // namespace Engine
