/*
 * Turns hex digits into colors and back, by way of whole numbers from 0 to 255 for each part.
 */
#include "Engine/Core/Color.h"

#include <fmt/core.h>

#include <algorithm>
#include <charconv>
#include <cmath>

namespace Engine {

std::optional<Color> ParseColor(std::string_view text) {
  uint32_t value = 0;
  const char* const end = text.data() + text.size();
  // from_chars stops at the first character that is no hex digit, so "12G456" has the right length
  // but fails here.
  if ((text.size() != 6 && text.size() != 8) || std::from_chars(text.data(), end, value, 16).ptr != end)
    return std::nullopt;
  if (text.size() == 6) return Color::Hex(value);
  return Color::Hex(value >> 8, static_cast<float>(value & 0xFF) / 255.0f);
}

std::string ToHexText(const Color& color) {
  std::string text;
  for (int i = 0; i < (color.a == 1 ? 3 : 4); ++i) {
    // A part above 1 would otherwise need three digits and shift those after it.
    const float part = std::clamp(color[i], 0.0f, 1.0f);
    text += fmt::format("{:02X}", static_cast<int>(std::lround(part * 255)));
  }
  return text;
}

}  // namespace Engine
