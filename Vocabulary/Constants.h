#pragma once

#include <limits>
#include <string_view>

#include "Engine/Core/DateTime.h"

namespace Varnholt::Common {

// The entity, index or count that a message, event or record does not name.
inline constexpr int Unset = std::numeric_limits<int>::min();

// How long a notice stays.
inline constexpr Engine::TimeSpan NotificationDuration{5 * Engine::TimeSpan::TicksPerSecond};

// Between the name of a test and the player's group in it, as settings keep them.
inline constexpr std::string_view ABTestDataSeparator = "%_%_%_%";

}  // namespace Varnholt::Common
