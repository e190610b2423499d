#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Engine/Records/Enum.h"

namespace Engine {

// The three of the names that the writer of a wrong one most likely meant, the likeliest first.
std::vector<std::string> NearestNames(std::string_view wrong, std::vector<std::string> names);

// The same as the end of an error: "; the nearest are Rat, Robodog, Grump". Empty without any names.
std::string TellNearestNames(std::string_view wrong, std::vector<std::string> names);

// The value of the member that a writer has named, or an error that tells the nearest names.
int64_t NeedMember(const EnumNames& members, std::string_view name);
template <DescribedEnum E>
E NeedMember(std::string_view name) {
  return static_cast<E>(NeedMember(NamesOf<E>(), name));
}

}  // namespace Engine
