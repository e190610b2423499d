#pragma once

#include <functional>

#include "Engine/Motion/Routine.h"

namespace Engine {

class CanvasGroup;

// Against a second press of what costs something: `onStart` runs at once and `onEnd` four frames later. A
// window starts it on itself, to stop its buttons and let them go on.
Routine WaitCommonButtonDelay(std::function<void()> onStart, std::function<void()> onEnd);

// The same for buttons that are not in a window: until then, no touch gets to the group.
void IgnoreQuickTaps(CanvasGroup& group);

}  // namespace Engine
