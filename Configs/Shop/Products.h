#pragma once

#include <string_view>

// Products that the game itself asks for. All others are named by design data.
namespace Varnholt::Common {

// The paid track of daily rewards, for one cycle.
inline constexpr std::string_view GoldenPassProductId = "dailypremiumrewards";

}  // namespace Varnholt::Common
