#pragma once

#include <cctype>
#include <string>

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

// "pickaxe" for ToolType::Pickaxe, as keys are written.
template <class Enum>
std::string LowerCaseName(Enum value) {
  std::string name(Engine::EnumName(value));
  for (char& letter : name) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
  return name;
}

}  // namespace Varnholt::Common
