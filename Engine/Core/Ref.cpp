#include "Engine/Core/Ref.h"

#include <stdexcept>

#include "Engine/Core/TypeName.h"

namespace Engine {

void FailForMissing(const std::type_info& pointer) {
  std::string name = FullTypeName(pointer);
  name.pop_back();
  throw std::logic_error("There is no " + name + ", or no longer");
}

}  // namespace Engine
