#pragma once

#include <string>
#include <vector>

#include "Configs/Checks/DataWalk.h"

namespace Varnholt::Common {

class Problems;

// For a walk through the data: notes each value that does not keep the limits of its field.
VisitValue CheckLimits(Problems& problems);

// The same for a single record that did not come with the content, such as a setting from afar or an old one
// in a save: a line for each such value.
std::vector<std::string> FindBrokenLimits(const Engine::Record& record, const void* object);
template <Engine::DescribedRecord T>
std::vector<std::string> FindBrokenLimits(const T& data) {
  return FindBrokenLimits(T::Description(), &data);
}

}  // namespace Varnholt::Common
