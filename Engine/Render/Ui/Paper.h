#pragma once

#include <array>
#include <cstdint>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/mat3x2.hpp>
#include <glm/mat3x3.hpp>
#include <optional>

#include "Engine/Core/Bounds.h"
#include "Engine/Core/Color.h"

namespace Engine {

// Red, green, blue and alpha, as a shader reads them.
using PackedColor = std::array<uint8_t, 4>;

// Where a shape is drawn and what befalls all of its colours.
struct Paper {
  // From the shape's units to pixels.
  glm::mat3x2 ToPixels{1};
  float Alpha = 1;
  float Greyness = 0;
  std::optional<Bounds> Clip;

  glm::vec2 Point(glm::vec2 point) const { return ToPixels * glm::vec3(point, 1); }
  float PixelsPerUnit() const { return glm::length(ToPixels[0]); }

  Bounds Cover(const Bounds& box) const { return box.Changed(ToPixels); }

  PackedColor Pack(const Color& color) const {
    const float brightness = glm::dot(glm::vec3(color), glm::vec3(0.299f, 0.587f, 0.114f));
    const glm::vec4 seen(glm::mix(glm::vec3(color), glm::vec3(brightness), Greyness), color.a * Alpha);
    const glm::vec4 bytes = glm::round(glm::clamp(seen, 0.0f, 1.0f) * 255.0f);
    return {static_cast<uint8_t>(bytes.r), static_cast<uint8_t>(bytes.g), static_cast<uint8_t>(bytes.b),
            static_cast<uint8_t>(bytes.a)};
  }
};

}  // namespace Engine
