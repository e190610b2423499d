#pragma once

#include <functional>

#include "Engine/Motion/Routine.h"

namespace Engine {

// Against a second press of what costs something: `onStart` runs at once and `onEnd` four frames later. A
// window starts it on itself, to stop its buttons and let them go on.
Routine WaitCommonButtonDelay(std::function<void()> onStart, std::function<void()> onEnd);

}  // namespace Engine
