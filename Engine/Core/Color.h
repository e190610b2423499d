#pragma once

#include <glm/vec4.hpp>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// Red, green, blue and alpha from 0 to 1. In data "RRGGBB" or "RRGGBBAA".
struct Color : glm::vec4 {
  Color() : glm::vec4(1.0f) {}
  Color(float r, float g, float b, float a = 1.0f) : glm::vec4(r, g, b, a) {}
  explicit Color(const glm::vec4& value) : glm::vec4(value) {}

  // From 0xRRGGBB.
  static Color Hex(uint32_t rgb, float alpha = 1.0f) {
    return {static_cast<float>(rgb >> 16 & 0xFF) / 255.0f, static_cast<float>(rgb >> 8 & 0xFF) / 255.0f,
            static_cast<float>(rgb & 0xFF) / 255.0f, alpha};
  }
  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

// "RRGGBB" or "RRGGBBAA".
std::optional<Color> ParseColor(std::string_view text);
std::string ToHexText(const Color& color);

}  // namespace Engine
