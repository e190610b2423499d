#pragma once

#include <fmt/core.h>

#include <set>
#include <string>
#include <vector>

#include "Engine/Records/Enum.h"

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

// Two with one name cannot be looked up by it.
template <class T>
void CheckNames(std::string_view place, const std::vector<T>& siblings, Problems& problems,
                std::string T::*name = &T::Name) {
  std::set<std::string> names;
  for (const T& sibling : siblings) {
    if ((sibling.*name).empty() || !names.insert(sibling.*name).second) {
      problems.Add(place, "\"{}\": each needs a name of its own", sibling.*name);
    }
  }
}

// Only one of two entries for the same kind is ever found.
template <class T, class Kind>
void CheckKinds(std::string_view place, const std::vector<T>& list, Kind T::*kind, Problems& problems) {
  std::set<Kind> known;
  for (const T& entry : list) {
    if (!known.insert(entry.*kind).second)
      problems.Add(place, "{} is there twice", Engine::EnumName(entry.*kind));
  }
}

}  // namespace Varnholt::Common
