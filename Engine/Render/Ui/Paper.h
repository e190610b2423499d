#pragma once

#include <array>
#include <cmath>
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
  // In whole pixels.
  std::optional<Bounds> Clip;
  // In clip coordinates: from 1, far behind, to -1.
  float Depth = 0;

  glm::vec2 Point(glm::vec2 point) const { return ToPixels * glm::vec3(point, 1); }
  float PixelsPerUnit() const { return glm::length(ToPixels[0]); }

  Bounds Cover(const Bounds& box) const { return box.Changed(ToPixels); }

  bool IsUpright() const { return std::abs(ToPixels[0].y) + std::abs(ToPixels[1].x) < 1e-6f; }
  // The part of a box that the clip leaves; may be empty. What lies askew stays whole.
  Bounds Cut(const Bounds& box) const {
    if (!Clip || !IsUpright()) return box;
    const glm::vec2 scale(ToPixels[0].x, ToPixels[1].y);
    const glm::vec2 corner = (Clip->Min - ToPixels[2]) / scale, opposite = (Clip->Max - ToPixels[2]) / scale;
    return box.And({glm::min(corner, opposite), glm::max(corner, opposite)});
  }

  PackedColor Pack(const Color& color) const {
    const float brightness = glm::dot(glm::vec3(color), glm::vec3(0.299f, 0.587f, 0.114f));
    const glm::vec4 seen(glm::mix(glm::vec3(color), glm::vec3(brightness), Greyness), color.a * Alpha);
    const glm::vec4 bytes = glm::round(glm::clamp(seen, 0.0f, 1.0f) * 255.0f);
    return {static_cast<uint8_t>(bytes.r), static_cast<uint8_t>(bytes.g), static_cast<uint8_t>(bytes.b),
            static_cast<uint8_t>(bytes.a)};
  }
};

}  // namespace Engine
