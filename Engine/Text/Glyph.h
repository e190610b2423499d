#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

namespace Engine {

// One drawing of a font, of whatever size.
struct GlyphId {
  // Position in the font's chain of faces.
  uint16_t Face = 0;
  uint16_t Index = 0;

  friend bool operator==(GlyphId, GlyphId) = default;
};

// A glyph with its place in a line, in ems.
struct ShapedGlyph {
  GlyphId Glyph;
  // From the pen to the glyph's origin.
  glm::vec2 Offset{0};
  // From this pen to the next.
  float Advance = 0;
  // The byte of the text that it stands for.
  uint32_t Byte = 0;
};

// The distance to a glyph's outline for each texel: 255 is `Reach` inside, 0 is `Reach` outside.
struct GlyphField {
  // In ems. Outlines and shadows may be as wide as this.
  static constexpr float Reach = 0.2f;

  int Width = 0, Height = 0;
  // Rows from top to bottom.
  std::vector<uint8_t> Texels;
  // Its lower left and upper right corner around the glyph's origin, in ems.
  glm::vec2 From{0}, To{0};
};

}  // namespace Engine
