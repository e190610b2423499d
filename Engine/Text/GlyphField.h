#pragma once

#include <cstdint>
#include <vector>

struct FT_Outline_;

namespace Engine {

// The distance to a glyph's outline at the centre of each texel: 127.5 is on the outline, 0 is `Reach`
// outside and 255 is `Reach` inside.
struct GlyphField {
  // In ems. Outlines and shadows may be as wide as this.
  static constexpr float Reach = 0.2f;
  static constexpr int TexelsPerEm = 50;

  int Width = 0, Height = 0;
  // Rows from top to bottom.
  std::vector<uint8_t> Texels;
  // From the glyph's origin to the upper left corner, in texels, y upwards.
  int Left = 0, Top = 0;
};

// Draws the field of an outline that is scaled to TexelsPerEm. An empty outline gives an empty field.
GlyphField DrawGlyphField(FT_Outline_& outline);

}  // namespace Engine
