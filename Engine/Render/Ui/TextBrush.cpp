#include "Engine/Render/Ui/TextBrush.h"

#include "Engine/Render/Ui/Paper.h"
#include "Engine/Text/Font.h"
#include "Engine/Text/TextLayout.h"
#include "Engine/Ui/Paint.h"

namespace Engine {
namespace {

struct Instance {
  // The lower left corner, then the sides of the square, in pixels.
  glm::vec2 Corner, Across, Up;
  // The part of the atlas, in texels: left, bottom, right, top.
  glm::vec4 Cell;
  // How many pixels the fields reach on both sides of the glyph's edge, and how far the edge moves outwards.
  float Reach, Growth;
  PackedColor Color;
};

constexpr std::string_view VertexSource = R"(
layout(location = 0) in vec2 corner;
layout(location = 1) in vec2 place;
layout(location = 2) in vec4 sides;
layout(location = 3) in vec4 cell;
layout(location = 4) in vec2 edge;
layout(location = 5) in vec4 ink;

uniform vec2 toClip;
uniform sampler2D image;

out vec2 texel;
flat out vec2 fieldToCover;
flat out vec4 inkColor;

void main() {
  texel = mix(cell.xy, cell.zw, corner) / vec2(textureSize(image, 0));
  // The edge is soft by 0.6 pixels on both sides.
  fieldToCover = vec2(2.0 * edge.x, edge.y - edge.x) / 1.2 + vec2(0.0, 0.5);
  inkColor = vec4(ink.rgb * ink.a, ink.a);
  gl_Position = vec4((place + sides.xy * corner.x + sides.zw * corner.y) * toClip - 1.0, 0.0, 1.0);
})";

constexpr std::string_view FragmentSource = R"(
uniform sampler2D image;
in vec2 texel;
flat in vec2 fieldToCover;
flat in vec4 inkColor;
out vec4 color;

void main() {
  color = inkColor * clamp(texture(image, texel).r * fieldToCover.x + fieldToCover.y, 0.0, 1.0);
})";

const VertexLayout Layout = {
    sizeof(Instance),
    {{1, 2, offsetof(Instance, Corner)},
     {2, 4, offsetof(Instance, Across)},
     {3, 4, offsetof(Instance, Cell)},
     {4, 2, offsetof(Instance, Reach)},
     {5, 4, offsetof(Instance, Color), VertexField::Type::Share}},
};

// One coat of paint over all glyphs of a text.
struct Coat {
  Color Ink;
  bool ShowsTagColors = false;
  // In units.
  float Growth = 0;
  float Drop = 0;
};

}  // namespace

TextBrush::TextBrush() : _brush("text", VertexSource, FragmentSource, Layout) {}

void TextBrush::Paint(const PaintedText& text, const Paper& paper, DrawQueue& queue) {
  const TextLayout& layout = *text.Layout;
  const std::vector<PlacedGlyph>& glyphs = layout.Glyphs();
  if (glyphs.empty()) return;

  const float size = layout.DrawnSize();
  const float thickening = layout.GetFont()->Thickening() * size;
  std::vector<Coat> coats;
  if (text.Shadow.a > 0)
    coats.push_back({text.Shadow, false, thickening + text.OutlineWidth, text.ShadowDrop});
  if (text.OutlineWidth > 0) coats.push_back({text.Outline, false, thickening + text.OutlineWidth});
  coats.push_back({text.Fill, true, thickening});

  const float unitsPerTexel = size / GlyphField::TexelsPerEm;
  const float pixelsPerUnit = paper.PixelsPerUnit();
  const float reach = GlyphField::Reach * size;
  Bounds covered{glm::vec2(std::numeric_limits<float>::max()),
                 glm::vec2(std::numeric_limits<float>::lowest())};
  std::vector<Instance> instances;
  instances.reserve(glyphs.size() * coats.size());
  for (const Coat& coat : coats) {
    // What lies further out than this stays empty, and need not be drawn.
    const float needed = coat.Growth + 1 / pixelsPerUnit;
    const int spare = std::max(static_cast<int>((reach - needed) / unitsPerTexel), 0);
    for (const PlacedGlyph& glyph : glyphs) {
      const GlyphAtlas::Cell& cell = _atlas.Find(layout.GetFont(), glyph.Glyph);
      if (cell.Size.x == 0) continue;
      const glm::vec2 upperLeft = text.Corner + glyph.Position - glm::vec2(0, coat.Drop) +
                                  glm::vec2(cell.Bearing.x + spare, cell.Bearing.y - spare) * unitsPerTexel;
      const glm::vec2 extent = glm::vec2(cell.Size - 2 * spare) * unitsPerTexel;
      const Bounds box{upperLeft - glm::vec2(0, extent.y), upperLeft + glm::vec2(extent.x, 0)};
      const Color ink = coat.ShowsTagColors && glyph.TagColor
                            ? glyph.TagColor->WithAlpha(glyph.TagColor->a * coat.Ink.a)
                            : coat.Ink;
      const glm::vec2 cellFrom(cell.Corner + spare), cellTo(cell.Corner + cell.Size - spare);
      instances.push_back({paper.Point(box.Min),
                           paper.ToPixels[0] * extent.x,
                           paper.ToPixels[1] * extent.y,
                           {cellFrom.x, cellTo.y, cellTo.x, cellFrom.y},
                           reach * pixelsPerUnit,
                           coat.Growth * pixelsPerUnit,
                           paper.Pack(ink)});
      const Bounds drawn = paper.Cover(box);
      covered = {glm::min(covered.Min, drawn.Min), glm::max(covered.Max, drawn.Max)};
    }
  }
  queue.Add<Instance>(_brush, _atlas.GetTexture(), paper.Clip, covered, instances);
}

}  // namespace Engine
