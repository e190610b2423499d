#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Text/Glyph.h"
#include "Engine/Text/GlyphField.h"

namespace Engine {

class Record;

struct FontConfig {
  static const Engine::Record& Description();

  // Font files, below the content's "faces" or the system's TrueType fonts. A character that the first lacks
  // is taken from the next.
  std::vector<std::string> Faces;
  // Added to the strokes all round, as a share of the size.
  float Thickening = 0;
  // Added behind each character, as a share of the size.
  float Spacing = 0;
};

// A chain of font files that acts as one font. Knows no sizes: all lengths are in ems.
class Font {
 public:
  static constexpr std::string_view AssetKind = "Font";

  // Throws when a file is missing or is no font.
  Font(const FontConfig& config, const std::filesystem::path& facesFolder);
  ~Font();
  Font(const Font&) = delete;
  Font& operator=(const Font&) = delete;

  float Thickening() const { return _thickening; }
  // The width of the widest digit.
  float DigitWidth() const { return _digitWidth; }

  // Whether it has all signs of the text, and each belongs to a language that is written from left to right.
  bool CanShow(std::string_view text) const;
  // Appends the glyphs of one line, in the order in which they are read.
  void Shape(std::string_view line, std::vector<ShapedGlyph>& glyphs) const;
  // The distances around the glyph's outline. Empty for a blank.
  GlyphField DrawField(GlyphId glyph) const;

 private:
  struct Face;

  // The face after `previous` in the line.
  size_t FaceFor(char32_t character, size_t previous) const;
  void ShapeRun(size_t face, std::string_view line, size_t firstByte, size_t endByte,
                std::vector<ShapedGlyph>& glyphs) const;

  float _thickening;
  float _spacing;
  float _digitWidth = 0;
  std::vector<std::unique_ptr<Face>> _faces;
};

}  // namespace Engine
