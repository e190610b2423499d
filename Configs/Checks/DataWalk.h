#pragma once

#include <functional>
#include <string>

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

// Where an author finds the value, the field that holds it or the list that it is in, its type and itself.
using VisitValue = std::function<void(const std::string& place, const Engine::Field& field,
                                      const Engine::Type& type, const void* value)>;

// Calls `visit` for every single value of the data, those of lists and of objects within objects, too.
void WalkData(const Engine::Record& record, const void* object, const std::string& path,
              const VisitValue& visit);

}  // namespace Varnholt::Common
