#pragma once

#include <limits>

namespace Varnholt::Common {

// The entity, index or count that a message, event or record does not name.
inline constexpr int Unset = std::numeric_limits<int>::min();

}  // namespace Varnholt::Common
