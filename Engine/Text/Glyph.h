#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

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
  // The character that the glyph stands for, and where that begins in the text. Several characters may share
  // a glyph.
  char32_t Character = 0;
  uint32_t Byte = 0;
};

}  // namespace Engine
