/*
 * Notes values that break the limits of their fields, as a visitor for any walk through data or in
 * a walk of its own over one record.
 */
#include "Configs/Checks/LimitsCheck.h"

#include "Configs/Checks/Problems.h"

namespace Varnholt::Common {

VisitValue CheckLimits(Problems& problems) {
  // The visitor holds only a reference, so problems must outlive it.
  return [&problems](const std::string& place, const Engine::Field& field, const Engine::Type& type,
                     const void* value) {
    const std::string fault = Engine::FindBrokenLimit(field, type, value);
    // Passed as an argument, so that braces in the text are not taken for placeholders.
    if (!fault.empty()) problems.Add(place, "{}", fault);
  };
}

std::vector<std::string> FindBrokenLimits(const Engine::Record& record, const void* object) {
  Problems problems;
  WalkData(record, object, "", CheckLimits(problems));
  return problems.All();
}

}  // namespace Varnholt::Common
