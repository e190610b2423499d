/*
 * Turns a laid out text into instances, one for each coat of each visible glyph, and gives them to
 * the queue in one call. FindCoats lists the coats from back to front, and Paint finishes one coat
 * for all glyphs before it begins the next, so that no glyph's shadow or outline comes after a
 * neighbour's letters. All coats of a glyph read the same cell of the atlas and differ only in how
 * far they shift the edge. The vertex shader turns these shifts into a linear function from field
 * to cover, which the fragment shader applies.
 */
#include "Engine/Render/Ui/TextBrush.h"

#include <limits>

#include "Engine/Render/Ui/TexturedBox.h"
#include "Engine/Text/Font.h"
#include "Engine/Text/TextLayout.h"
#include "Engine/Ui/Paint.h"

namespace Engine {
namespace {

struct TextInstance {
  // In texels.
  TexturedBox Place;
  // How many pixels the fields reach on both sides of the glyph's edge, how far the edge moves outwards, and
  // the same for a hole inside.
  float Reach, Growth, Hole;
  float Depth;
  PackedColor Color;
};

// The field is 0.5 on the glyph's edge, so the distance in pixels is (2 * field - 1) * reach +
// growth, and the cover is that / 1.2 + 0.5. With a reach of 6 and no growth, a field of 0.5 gives
// 10 * 0.5 - 4.5 = 0.5, half covered.
constexpr std::string_view TextVertexSource = R"(
layout(location = 0) in vec2 corner;
layout(location = 1) in vec2 place;
layout(location = 2) in vec4 sides;
layout(location = 3) in vec4 cell;
layout(location = 4) in vec4 edgeAndDepth;
layout(location = 5) in vec4 ink;

uniform vec2 toClip;
uniform sampler2D image;

out vec2 texel;
out vec3 fieldToCover;
out vec4 inkColor;

void main() {
  texel = mix(cell.xy, cell.zw, corner) / vec2(textureSize(image, 0));
  // The edge is soft by 0.6 pixels on both sides.
  vec3 edge = edgeAndDepth.xyz;
  fieldToCover = vec3(2.0 * edge.x, edge.yz - edge.x) / 1.2 + vec3(0.0, 0.5, 0.5);
  inkColor = vec4(ink.rgb * ink.a, ink.a);
  gl_Position = vec4((place + sides.xy * corner.x + sides.zw * corner.y) * toClip - 1.0, edgeAndDepth.w, 1.0);
})";

// The second cover is that of the hole and is taken away from the first. The ink is already
// multiplied by its alpha, so one factor scales all four channels.
constexpr std::string_view TextFragmentSource = R"(
uniform sampler2D image;
in vec2 texel;
in vec3 fieldToCover;
in vec4 inkColor;
out vec4 color;

void main() {
  vec2 cover = clamp(texture(image, texel).r * fieldToCover.x + fieldToCover.yz, 0.0, 1.0);
  color = inkColor * (cover.x - cover.y);
})";

// Some attributes read neighbouring members as one vec4: Across with Up, From with To, and Reach,
// Growth, Hole with Depth. These must stay next to each other and in this order.
const VertexLayout TextInstanceLayout = {
    sizeof(TextInstance),
    {{1, 2, offsetof(TextInstance, Place.Corner)},
     {2, 4, offsetof(TextInstance, Place.Across)},
     {3, 4, offsetof(TextInstance, Place.From)},
     {4, 4, offsetof(TextInstance, Reach)},
     {5, 4, offsetof(TextInstance, Color), VertexField::Type::Share}},
};

// One coat of paint over all glyphs of a text. Lengths are in units.
struct Coat {
  Color Ink;
  bool ShowsTagColors = false;
  // How far the glyphs' edges move outwards.
  float Growth = 0;
  float Drop = 0;
  // Where the hole's edge lies, measured like Growth. Without a value the coat is painted under
  // the letters too.
  std::optional<float> Hole = std::nullopt;
};

// Farther inside than any distance field reaches.
constexpr float NoHole = -1000;

// An outline that can be seen through must not darken the letters upon it, and becomes a ring around them.
std::vector<Coat> FindCoats(const PaintedText& text, float thickening, float alpha) {
  std::vector<Coat> coats;
  coats.reserve(3);
  // The shadow is as wide as the letters with their outline, even where the outline itself has no
  // alpha and gets no coat.
  const float outlined = thickening + text.OutlineWidth;
  if (text.Shadow.a > 0) coats.push_back({text.Shadow, false, outlined, text.ShadowDrop});
  if (text.OutlineWidth > 0 && text.Outline.a > 0) {
    // The hole ends where the fill's edge begins, so ring and letters meet without a gap.
    const std::optional<float> hole = alpha < 1 ? std::optional(thickening) : std::nullopt;
    coats.push_back({text.Outline, false, outlined, 0, hole});
  }
  coats.push_back({text.Fill, true, thickening});
  return coats;
}

// Only the fill takes on a tag's colour. Its alpha is multiplied by that of the coat: 0.5 in both
// gives 0.25.
Color FindInk(const Coat& coat, const PlacedGlyph& glyph) {
  if (!coat.ShowsTagColors || !glyph.TagColor) return coat.Ink;
  return glyph.TagColor->WithAlpha(glyph.TagColor->a * coat.Ink.a);
}

// Looks at all four corners, since the sides may point in any direction once the paper has turned
// them. An empty list would give bounds turned inside out, which is why Paint returns before that.
Bounds Enclose(const std::vector<TextInstance>& instances) {
  Bounds bounds{glm::vec2(std::numeric_limits<float>::max()),
                glm::vec2(std::numeric_limits<float>::lowest())};
  for (const TextInstance& instance : instances) {
    const TexturedBox& place = instance.Place;
    for (const glm::vec2& side : {glm::vec2(0), place.Across, place.Up, place.Across + place.Up}) {
      bounds = {glm::min(bounds.Min, place.Corner + side), glm::max(bounds.Max, place.Corner + side)};
    }
  }
  return bounds;
}

}  // namespace

TextBrush::TextBrush() : _brush("text", TextVertexSource, TextFragmentSource, TextInstanceLayout) {}

void TextBrush::Paint(const PaintedText& text, const Paper& paper, DrawQueue& queue) {
  const TextLayout& layout = *text.Layout;
  if (layout.Glyphs().empty()) return;
  const float size = layout.DrawnSize();
  const float unitsPerTexel = size / GlyphField::TexelsPerEm;
  const float pixelsPerUnit = paper.PixelsPerUnit();
  const float pixel = 1 / pixelsPerUnit;
  const float reach = GlyphField::Reach * size;

  const std::vector<Coat> coats = FindCoats(text, layout.GetFont()->Thickening() * size, paper.Alpha);
  std::vector<TextInstance> instances;
  instances.reserve(coats.size() * layout.Glyphs().size());
  for (const Coat& coat : coats) {
    // No outline can be wider than the distance fields. Where it is narrower, their outermost texels need not
    // be drawn.
    const float growth = std::min(coat.Growth, reach - pixel);
    // Whole texels that can be cut off each side of the cell. With a reach of 4, a pixel of 1, a
    // growth of 1 and 0.5 units per texel, it is (4 - 1 - 1) / 0.5 = 4.
    const int spare = std::max(static_cast<int>((reach - pixel - growth) / unitsPerTexel), 0);
    for (const PlacedGlyph& glyph : layout.Glyphs()) {
      const GlyphAtlas::Cell& cell = _atlas.Find(layout.GetFont(), glyph.Glyph);
      if (cell.Size.x == 0) continue;
      const glm::vec2 origin = text.Corner + glyph.Position - glm::vec2(0, coat.Drop);
      const glm::ivec2 extent = cell.Size - 2 * spare;
      // The bearing gives the cell's left and upper sides, so the lower one is found by going down
      // by the height that is left after the cut.
      const glm::vec2 lowerLeft(cell.Bearing.x + spare, cell.Bearing.y - spare - extent.y);
      const Bounds box{origin + lowerLeft * unitsPerTexel,
                       origin + (lowerLeft + glm::vec2(extent)) * unitsPerTexel};
      if (paper.Cut(box).IsEmpty()) continue;
      // The same texels are cut from the picture as from the box, or the glyph would be stretched.
      // Rows of the atlas run downwards, hence the swapped y below.
      const glm::ivec2 from = cell.Corner + spare, to = from + extent;
      instances.push_back({{paper, box, {from.x, to.y}, {to.x, from.y}},
                           reach * pixelsPerUnit,
                           growth * pixelsPerUnit,
                           coat.Hole ? *coat.Hole * pixelsPerUnit : NoHole,
                           paper.Depth,
                           paper.Pack(FindInk(coat, glyph))});
    }
  }
  if (instances.empty()) return;
  queue.Add<TextInstance>(_brush, _atlas.GetTexture(), paper.Clip, Enclose(instances), instances);
}

}  // namespace Engine
