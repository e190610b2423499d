#include "Engine/Records/ObjectId.h"

#include <charconv>

namespace Engine {

std::string ToText(const ObjectId& id) {
  constexpr std::string_view Digits = "0123456789abcdef";
  std::string text;
  for (const uint8_t byte : id.Bytes) {
    text += Digits[byte >> 4];
    text += Digits[byte & 0xF];
  }
  return text;
}

std::optional<ObjectId> ParseObjectId(std::string_view text) {
  ObjectId id;
  if (text.size() != id.Bytes.size() * 2) return std::nullopt;
  for (size_t i = 0; i < id.Bytes.size(); ++i) {
    const char* const digits = text.data() + i * 2;
    if (std::from_chars(digits, digits + 2, id.Bytes[i], 16).ptr != digits + 2) return std::nullopt;
  }
  return id;
}

}  // namespace Engine
