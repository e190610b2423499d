#pragma once

#include <string_view>

namespace Engine {

// The order in which lists show names, the same on every machine: letters count before accents, and case
// counts last. Latin, Greek and Cyrillic.
bool ComesBefore(std::string_view name, std::string_view other);

}  // namespace Engine
