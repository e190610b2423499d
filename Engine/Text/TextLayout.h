#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Engine/Core/Color.h"
#include "Engine/Records/Enum.h"
#include "Engine/Text/Glyph.h"

namespace Engine {

class Font;
struct TaggedSpan;

DESCRIBED_ENUM(HorizontalAlignment, Left = 0, Center = 1, Right = 2);
DESCRIBED_ENUM(VerticalAlignment, Top = 0, Middle = 1, Bottom = 2);

// Lengths are in units of the canvas.
struct TextFormat {
  // The size of an em.
  float Size = 32;
  HorizontalAlignment Horizontal = HorizontalAlignment::Center;
  VerticalAlignment Vertical = VerticalAlignment::Middle;
  // Whether lines end at the width of the box, or only where the text says so.
  bool Wraps = true;
  // From line to line, as a share of the size.
  float LineHeight = 1.2f;
  // Digits take equal room, so that a clock does not tremble.
  bool HasEvenDigits = false;
  // A text that does not fit its box shrinks down to this size. 0: it never shrinks.
  float SmallestSize = 0;

  friend bool operator==(const TextFormat&, const TextFormat&) = default;
};

struct PlacedGlyph {
  GlyphId Glyph;
  // The glyph's origin on the base line, from the lower left corner of the box.
  glm::vec2 Position{0};
  // From a tag; without one, the text's own colour counts.
  std::optional<Color> TagColor;
};

// A text, broken into lines and put into a box. It needs no screen. Everything may be set in any order and
// read right after; work is done only when something has changed.
//
// Tags: <color=F2603C>...</color> colours what is between, <nobr>...</nobr> keeps it on one line. Other angle
// brackets are shown as they stand.
class TextLayout {
 public:
  void SetText(std::string text);
  void SetFont(std::shared_ptr<const Font> font);
  void SetFormat(const TextFormat& format);
  void SetBox(glm::vec2 size);

  const std::string& Text() const { return _text; }
  const std::shared_ptr<const Font>& GetFont() const { return _font; }
  const TextFormat& Format() const { return _format; }

  // The width of the longest line when none is broken. It depends on the size, not on the box.
  float PreferredWidth() const;
  // The height of all lines when they are broken at `width`.
  float PreferredHeight(float width) const;
  int LineCount() const;
  // The size of the letters: below the format's when the text had to shrink.
  float DrawnSize() const;
  const std::vector<PlacedGlyph>& Glyphs() const;

 private:
  struct Letter : ShapedGlyph {
    std::optional<Color> TagColor;
    bool MayEndLine = false;
    // Stands for a line end in the text; not drawn.
    bool EndsLine = false;
  };
  // Letters from `First` up to `End`; the width leaves out blanks at the end.
  struct Line {
    size_t First = 0, End = 0;
    float Width = 0;
  };

  void Shape() const;
  void ShapeLine(std::string_view line, const TaggedSpan& span) const;
  Line MakeLine(size_t first, size_t end) const;
  // `width` is in ems.
  std::vector<Line> BreakLines(float width) const;
  bool Fits(const std::vector<Line>& lines, float size) const;
  void Place() const;

  std::string _text;
  std::shared_ptr<const Font> _font;
  TextFormat _format;
  glm::vec2 _box{0};

  mutable bool _isShaped = false;
  mutable std::vector<Letter> _letters;
  mutable bool _isPlaced = false;
  mutable int _lineCount = 0;
  mutable float _drawnSize = 0;
  mutable std::vector<PlacedGlyph> _glyphs;
};

}  // namespace Engine
