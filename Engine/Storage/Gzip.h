#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace Engine {

// One standard gzip member, as `gunzip` reads it.
std::string Gzip(std::string_view text);
// Throws std::runtime_error when the bytes are broken, or the text would be longer than `limit`.
std::string Gunzip(std::string_view bytes, size_t limit = 64 << 20);

}  // namespace Engine
