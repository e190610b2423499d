#pragma once

#include <fmt/core.h>

#include <string>
#include <vector>

namespace Varnholt::Common {

// What a check has found, each with the place where an author mends it.
class Problems {
 public:
  template <class... Args>
  void Add(std::string_view place, fmt::format_string<Args...> problem, Args&&... args) {
    _all.push_back(fmt::format("{}: {}", place, fmt::format(problem, std::forward<Args>(args)...)));
  }
  // Notes what the operation throws.
  template <class Operation>
  void Try(std::string_view place, Operation operation) {
    try {
      operation();
    } catch (const std::exception& error) {
      Add(place, "{}", error.what());
    }
  }

  const std::vector<std::string>& All() const { return _all; }

 private:
  std::vector<std::string> _all;
};

}  // namespace Varnholt::Common
