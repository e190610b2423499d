#pragma once

#include <stdexcept>

namespace Varnholt::Common {

// Something that design data must hold is missing. The message names it.
class VarnholtException : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

}  // namespace Varnholt::Common
