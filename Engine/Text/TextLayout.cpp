#include "Engine/Text/TextLayout.h"

#include <algorithm>
#include <limits>

#include "Engine/Text/Font.h"
#include "Engine/Text/TextTags.h"

namespace Engine {
namespace {

// From the middle of a line down to its base line, in ems.
constexpr float BaseLine = 0.37f;
constexpr float Endless = std::numeric_limits<float>::max();
// A box of the preferred width must hold its text in spite of rounding.
constexpr float Tolerance = 0.001f;
constexpr float ShrinkStep = 0.95f;

bool IsBlank(char32_t character) {
  return character == ' ' || character == 0x3000 || character == 0x200B;
}

// Chinese and Japanese write without blanks: lines end between any two characters.
bool IsIdeograph(char32_t character) {
  return (character >= 0x3040 && character <= 0x9FFF) || (character >= 0x20000 && character <= 0x3FFFF);
}

bool MayBreakBetween(char32_t before, char32_t after) {
  if (IsBlank(after)) return false;
  return IsBlank(before) || (IsIdeograph(before) && IsIdeograph(after));
}

template <class T>
bool Assign(T& field, T value) {
  if (field == value) return false;
  field = std::move(value);
  return true;
}

}  // namespace

void TextLayout::SetText(std::string text) {
  if (Assign(_text, std::move(text))) _isShaped = _isPlaced = false;
}

void TextLayout::SetFont(std::shared_ptr<const Font> font) {
  if (Assign(_font, std::move(font))) _isShaped = _isPlaced = false;
}

void TextLayout::SetFormat(const TextFormat& format) {
  if (format.HasEvenDigits != _format.HasEvenDigits) _isShaped = false;
  if (Assign(_format, format)) _isPlaced = false;
}

void TextLayout::SetBox(glm::vec2 size) {
  if (Assign(_box, size)) _isPlaced = false;
}

float TextLayout::PreferredWidth() const {
  float width = 0;
  for (const Line& line : BreakLines(Endless)) width = std::max(width, line.Width);
  return width * _format.Size;
}

float TextLayout::PreferredHeight(float width) const {
  const size_t lines = BreakLines(_format.Wraps ? width / _format.Size : Endless).size();
  return static_cast<float>(lines) * _format.LineHeight * _format.Size;
}

int TextLayout::LineCount() const {
  Place();
  return _lineCount;
}

float TextLayout::DrawnSize() const {
  Place();
  return _drawnSize;
}

const std::vector<PlacedGlyph>& TextLayout::Glyphs() const {
  Place();
  return _glyphs;
}

void TextLayout::Shape() const {
  if (_isShaped) return;
  _isShaped = true;
  _letters.clear();
  if (!_font) return;

  for (const TaggedSpan& span : ReadTags(_text)) {
    std::string_view rest = span.Text;
    for (size_t end; (end = rest.find('\n')) != rest.npos; rest.remove_prefix(end + 1)) {
      ShapeLine(rest.substr(0, end), span);
      _letters.emplace_back().EndsLine = true;
    }
    ShapeLine(rest, span);
  }
}

void TextLayout::ShapeLine(std::string_view line, const TaggedSpan& span) const {
  std::vector<ShapedGlyph> glyphs;
  _font->Shape(line, glyphs);
  for (const ShapedGlyph& glyph : glyphs) {
    const bool isTied = span.StaysOnOneLine && glyph.Byte > 0;
    if (!_letters.empty() && !isTied) {
      _letters.back().MayEndLine = MayBreakBetween(_letters.back().Character, glyph.Character);
    }
    Letter& letter = _letters.emplace_back(Letter{glyph, span.TagColor});
    if (_format.HasEvenDigits && glyph.Character >= '0' && glyph.Character <= '9') {
      letter.Offset.x += (_font->DigitWidth() - glyph.Advance) / 2;
      letter.Advance = _font->DigitWidth();
    }
  }
}

TextLayout::Line TextLayout::MakeLine(size_t first, size_t end) const {
  Line line{first, end};
  float pen = 0;
  for (size_t i = first; i < end; ++i) {
    pen += _letters[i].Advance;
    if (!IsBlank(_letters[i].Character)) line.Width = pen;
  }
  return line;
}

std::vector<TextLayout::Line> TextLayout::BreakLines(float width) const {
  Shape();
  std::vector<Line> lines;
  if (_letters.empty()) return lines;
  size_t first = 0, lastBreak = 0;
  float pen = 0;
  for (size_t i = 0; i < _letters.size(); ++i) {
    const Letter& letter = _letters[i];
    if (letter.EndsLine) {
      lines.push_back(MakeLine(first, i));
      first = lastBreak = i + 1;
      pen = 0;
      continue;
    }
    pen += letter.Advance;
    if (pen > width + Tolerance && lastBreak > first && !IsBlank(letter.Character)) {
      lines.push_back(MakeLine(first, lastBreak));
      first = lastBreak;
      pen = 0;
      for (size_t j = first; j <= i; ++j) pen += _letters[j].Advance;
    }
    if (letter.MayEndLine) lastBreak = i + 1;
  }
  lines.push_back(MakeLine(first, _letters.size()));
  return lines;
}

bool TextLayout::Fits(const std::vector<Line>& lines, float size) const {
  const float height = static_cast<float>(lines.size()) * _format.LineHeight * size;
  return height <= _box.y + Tolerance && std::all_of(lines.begin(), lines.end(), [&](const Line& line) {
           return line.Width * size <= _box.x + Tolerance * size;
         });
}

void TextLayout::Place() const {
  if (_isPlaced) return;
  _isPlaced = true;
  _glyphs.clear();

  float size = _format.Size;
  std::vector<Line> lines;
  while (true) {
    lines = BreakLines(_format.Wraps ? _box.x / size : Endless);
    if (_format.SmallestSize <= 0 || size <= _format.SmallestSize || Fits(lines, size)) break;
    size = std::max(size * ShrinkStep, _format.SmallestSize);
  }
  _drawnSize = size;
  _lineCount = static_cast<int>(lines.size());

  // Half of the free room is left of a centred line, all of it left of a line on the right; likewise above.
  const float leftShare = static_cast<float>(_format.Horizontal) / 2;
  const float topShare = static_cast<float>(_format.Vertical) / 2;
  const float lineHeight = _format.LineHeight * size;
  const float top = _box.y - (_box.y - static_cast<float>(lines.size()) * lineHeight) * topShare;
  for (size_t i = 0; i < lines.size(); ++i) {
    glm::vec2 pen((_box.x - lines[i].Width * size) * leftShare,
                  top - (static_cast<float>(i) + 0.5f) * lineHeight - BaseLine * size);
    for (size_t j = lines[i].First; j < lines[i].End; ++j) {
      const Letter& letter = _letters[j];
      if (!IsBlank(letter.Character)) {
        _glyphs.push_back({letter.Glyph, pen + letter.Offset * size, letter.TagColor});
      }
      pen.x += letter.Advance * size;
    }
  }
}

}  // namespace Engine
