#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Engine {

std::string ToBase64(std::string_view bytes);
// None when the text is no Base64.
std::optional<std::string> FromBase64(std::string_view text);

}  // namespace Engine
