/*
 * Draws a glyph's outline as a field of bytes that tell how far each texel lies from the edge, and
 * on which side. Pieces flattens the curves into straight segments. Grid takes these one by one,
 * in any order: Approach keeps the smallest squared distance per texel, and Wind notes where a row
 * crosses the outline. Finish must come last, as it sums the crossings and joins both results.
 */
#include "Engine/Text/GlyphField.h"

#include <ft2build.h>
#include FT_OUTLINE_H

#include <glm/geometric.hpp>
#include <glm/vec2.hpp>

namespace Engine {
namespace {

constexpr float ReachInTexels = GlyphField::Reach * GlyphField::TexelsPerEm;

struct Segment {
  glm::vec2 From, To;
};

// The outline as straight pieces, short enough to look round.
class Pieces {
 public:
  explicit Pieces(FT_Outline& outline) {
    static constexpr FT_Outline_Funcs visitor = {&MoveTo, &LineTo, &ConicTo, &CubicTo, 0, 0};
    // FreeType closes each contour with a last piece if needed. Without it, the windings of a row
    // would not return to zero.
    FT_Outline_Decompose(&outline, &visitor, this);
  }

  const std::vector<Segment>& List() const { return _list; }

 private:
  static constexpr int PiecesPerCurve = 4;

  static glm::vec2 Point(const FT_Vector* point) {
    // FreeType's outline units are 64ths of a pixel: 96 becomes 1.5.
    return glm::vec2(static_cast<float>(point->x), static_cast<float>(point->y)) / 64.0f;
  }
  static int MoveTo(const FT_Vector* to, void* pieces) {
    static_cast<Pieces*>(pieces)->_pen = Point(to);
    return 0;
  }
  static int LineTo(const FT_Vector* to, void* pieces) {
    static_cast<Pieces*>(pieces)->DrawTo(Point(to));
    return 0;
  }
  static int ConicTo(const FT_Vector* control, const FT_Vector* to, void* pieces) {
    // Copied before the loop, because DrawTo moves the pen while the curve still needs its start.
    const glm::vec2 pen = static_cast<Pieces*>(pieces)->_pen;
    for (int i = 1; i <= PiecesPerCurve; ++i) {
      const float t = static_cast<float>(i) / PiecesPerCurve;
      const glm::vec2 first = glm::mix(pen, Point(control), t);
      // Mixing the two mixes gives the curve's point at t. At t = 1 that is the end itself, so the
      // next piece joins without a gap.
      static_cast<Pieces*>(pieces)->DrawTo(glm::mix(first, glm::mix(Point(control), Point(to), t), t));
    }
    return 0;
  }
  static int CubicTo(const FT_Vector* control1, const FT_Vector* control2, const FT_Vector* to,
                     void* pieces) {
    const glm::vec2 pen = static_cast<Pieces*>(pieces)->_pen;
    for (int i = 1; i <= PiecesPerCurve; ++i) {
      const float t = static_cast<float>(i) / PiecesPerCurve;
      const glm::vec2 middle = glm::mix(Point(control1), Point(control2), t);
      const glm::vec2 first = glm::mix(glm::mix(pen, Point(control1), t), middle, t);
      const glm::vec2 second = glm::mix(middle, glm::mix(Point(control2), Point(to), t), t);
      static_cast<Pieces*>(pieces)->DrawTo(glm::mix(first, second, t));
    }
    return 0;
  }

  void DrawTo(glm::vec2 to) {
    // A piece without length would make SquaredDistance divide zero by zero.
    if (to != _pen) _list.push_back({_pen, to});
    _pen = to;
  }

  glm::vec2 _pen{0};
  std::vector<Segment> _list;
};

float SquaredDistance(const Segment& segment, glm::vec2 point) {
  const glm::vec2 along = segment.To - segment.From;
  // The clamp keeps the nearest point on the segment. From (0,0) to (4,0), the point (6,1) has a
  // share of 1.5, cut to 1, and a squared distance of 5 to the end.
  const float share = glm::clamp(glm::dot(point - segment.From, along) / glm::dot(along, along), 0.0f, 1.0f);
  const glm::vec2 gap = segment.From + share * along - point;
  return glm::dot(gap, gap);
}

// The texels of a field, addressed by their position in the glyph.
class Grid {
 public:
  // Distances start at the squared reach, which caps them for texels that no segment comes near.
  // The width and height must be declared before the vectors that take their size from them.
  Grid(int left, int bottom, int right, int top)
      : _left(left),
        _bottom(bottom),
        _width(right - left),
        _height(top - bottom),
        _distances(static_cast<size_t>(_width) * _height, ReachInTexels * ReachInTexels),
        _windings(_distances.size(), 0) {}

  // Lowers the distance of all texels that the segment reaches.
  void Approach(const Segment& segment) {
    const glm::vec2 low = glm::min(segment.From, segment.To) - ReachInTexels;
    const glm::vec2 high = glm::max(segment.From, segment.To) + ReachInTexels;
    for (int y = Row(low.y); y < Row(high.y); ++y) {
      for (int x = Column(low.x); x < Column(high.x); ++x) {
        float& distance = _distances[static_cast<size_t>(y) * _width + x];
        distance = std::min(distance, SquaredDistance(segment, Center(x, y)));
      }
    }
  }

  // Counts the segment for all texels to the right of it: inside is where the sum is not zero, which also
  // holds where strokes overlap.
  void Wind(const Segment& segment) {
    const bool isRising = segment.To.y > segment.From.y;
    const Segment rising = isRising ? segment : Segment{segment.To, segment.From};
    // A row counts if its centre is at or above the lower end and below the upper: 0.2 to 2 covers
    // the centres 0.5 and 1.5. So pieces that meet are not counted twice in a row, and a level
    // piece is skipped before the division by its height.
    for (int y = Row(rising.From.y); y < Row(rising.To.y); ++y) {
      const float share = (Center(0, y).y - rising.From.y) / (rising.To.y - rising.From.y);
      const int x = Column(glm::mix(rising.From.x, rising.To.x, share));
      // Marks just the first texel past the crossing; the running sum in Finish carries it to the
      // right.
      if (x < _width) _windings[static_cast<size_t>(y) * _width + x] += isRising ? 1 : -1;
    }
  }

  GlyphField Finish() const {
    GlyphField field{_width, _height, {}, _left, _bottom + _height};
    field.Texels.reserve(_distances.size());
    for (int y = _height - 1; y >= 0; --y) {
      int winding = 0;
      for (int x = 0; x < _width; ++x) {
        const size_t texel = static_cast<size_t>(y) * _width + x;
        winding += _windings[texel];
        const float share = std::sqrt(_distances[texel]) / ReachInTexels;
        // The edge lies at 127.5. Half the reach inside gives 191 and half outside 64; the full
        // reach gives 255 or 0.
        field.Texels.push_back(
            static_cast<uint8_t>(std::lround(127.5f + (winding != 0 ? 127.5f : -127.5f) * share)));
      }
    }
    return field;
  }

 private:
  glm::vec2 Center(int x, int y) const { return glm::vec2(x + _left, y + _bottom) + 0.5f; }
  // The first texel whose centre is not before the position.
  int Column(float x) const { return glm::clamp(static_cast<int>(std::ceil(x - 0.5f)) - _left, 0, _width); }
  // Like Column, this can return the size itself, which fits as the end of a loop but not as an
  // index.
  int Row(float y) const { return glm::clamp(static_cast<int>(std::ceil(y - 0.5f)) - _bottom, 0, _height); }

  int _left, _bottom, _width, _height;
  std::vector<float> _distances;
  std::vector<int> _windings;
};

}  // namespace

GlyphField DrawGlyphField(FT_Outline_& outline) {
  const Pieces pieces(outline);
  if (pieces.List().empty()) return {};
  FT_BBox box;
  FT_Outline_Get_CBox(&outline, &box);
  const int reach = static_cast<int>(std::ceil(ReachInTexels));
  // Shifting by 6 turns 64ths into texels, rounded down, and adding 63 first rounds up: -10 gives
  // -1, 70 gives 2. The reach on all sides leaves room for the distances outside.
  Grid grid(static_cast<int>(box.xMin >> 6) - reach, static_cast<int>(box.yMin >> 6) - reach,
            static_cast<int>((box.xMax + 63) >> 6) + reach, static_cast<int>((box.yMax + 63) >> 6) + reach);
  for (const Segment& segment : pieces.List()) {
    grid.Approach(segment);
    grid.Wind(segment);
  }
  return grid.Finish();
}

}  // namespace Engine
