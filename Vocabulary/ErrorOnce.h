#pragma once

#include <string>
#include <string_view>

namespace Varnholt::Common {

// An error that would come again and again, such as with each shot, and is written to the log only the first
// time.
void ErrorOnce(std::string_view tag, std::string text);

}  // namespace Varnholt::Common
