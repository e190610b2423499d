/*
 * Loads a chain of font files, turns lines of text into placed glyphs and draws single glyphs as
 * distance fields. FreeType looks up characters and gives outlines, while HarfBuzz shapes from the
 * same file. Shape cuts a line into runs that share a face, as chosen by FaceFor, lets ShapeRun
 * append the glyphs of each run in ems, and then notes the character behind each glyph.
 */
#include "Engine/Text/Font.h"

#include <fmt/core.h>
#include <ft2build.h>
#include <hb-ft.h>
#include <hb.h>
#include FT_FREETYPE_H

#include <algorithm>
#include <stdexcept>

#include "Engine/Assets/Assets.h"
#include "Engine/Records/Json.h"

namespace Engine {

DESCRIBE(FontConfig, Faces, Thickening, Spacing);

namespace {

const bool areFontsRegistered =
    RegisterAssetKind<Font>("fonts", [](Assets& assets, const std::filesystem::path& file) {
      FontConfig config;
      ReadJsonFile(file, config);
      return std::make_shared<Font>(config, assets.ContentFolder() / "faces");
    });

constexpr std::string_view SystemFolder = "/usr/share/fonts/truetype";

FT_Library Library() {
  // Created at the first call and not released, so it outlives the faces made from it. If starting
  // fails, the next call tries again.
  static const FT_Library library = [] {
    FT_Library created = nullptr;
    if (FT_Init_FreeType(&created) != 0) throw std::runtime_error("FreeType could not be started");
    return created;
  }();
  return library;
}

std::filesystem::path FindFace(const std::filesystem::path& facesFolder, const std::string& name) {
  for (const std::filesystem::path& folder : {facesFolder, std::filesystem::path(SystemFolder)}) {
    if (std::filesystem::exists(folder / name)) return folder / name;
  }
  throw std::runtime_error(
      fmt::format("Font {} is neither in {} nor in {}", name, facesFolder.string(), SystemFolder));
}

struct BufferDeleter {
  void operator()(hb_buffer_t* buffer) const { hb_buffer_destroy(buffer); }
};
using Buffer = std::unique_ptr<hb_buffer_t, BufferDeleter>;

Buffer CharactersOf(std::string_view text) {
  Buffer buffer(hb_buffer_create());
  // In an unshaped buffer `codepoint` is the Unicode character and `cluster` its first byte in the
  // text. After hb_shape `codepoint` is a glyph index.
  hb_buffer_add_utf8(buffer.get(), text.data(), static_cast<int>(text.size()), 0, -1);
  return buffer;
}

bool IsWrittenToTheLeft(char32_t character) {
  const hb_script_t script = hb_unicode_script(hb_unicode_funcs_get_default(), character);
  return hb_script_get_horizontal_direction(script) == HB_DIRECTION_RTL;
}

}  // namespace

struct Font::Face {
  explicit Face(const std::filesystem::path& file) {
    if (FT_New_Face(Library(), file.c_str(), 0, &Outlines) != 0) {
      throw std::runtime_error(fmt::format("{} is no font", file.string()));
    }
    // Sets the scale of the outlines that DrawField loads: an em is TexelsPerEm pixels, so one
    // pixel is one texel.
    FT_Set_Pixel_Sizes(Outlines, 0, GlyphField::TexelsPerEm);
    // Shaping reads the file's tables at its own units, so that nothing is rounded to pixels.
    hb_face_t* const tables = hb_ft_face_create_referenced(Outlines);
    Shapes = hb_font_create(tables);
    hb_face_destroy(tables);
  }
  ~Face() {
    hb_font_destroy(Shapes);
    FT_Done_Face(Outlines);
  }
  Face(const Face&) = delete;
  Face& operator=(const Face&) = delete;

  bool Has(char32_t character) const { return FT_Get_Char_Index(Outlines, character) != 0; }

  FT_Face Outlines = nullptr;
  hb_font_t* Shapes = nullptr;
};

Font::Font(const FontConfig& config, const std::filesystem::path& facesFolder)
    : _thickening(config.Thickening), _spacing(config.Spacing) {
  if (config.Faces.empty()) throw std::runtime_error("A font needs at least one face");
  for (const std::string& name : config.Faces) {
    _faces.push_back(std::make_unique<Face>(FindFace(facesFolder, name)));
  }
  std::vector<ShapedGlyph> digits;
  // Needs the faces loaded above. Advances include the spacing: 0.55 with a spacing of 0.02 makes
  // a digit width of 0.57.
  Shape("0123456789", digits);
  for (const ShapedGlyph& digit : digits) _digitWidth = std::max(_digitWidth, digit.Advance);
}

// Defined where Face is complete, as deleting through its unique_ptr requires.
Font::~Font() = default;

size_t Font::FaceFor(char32_t character, size_t previous) const {
  // An accent that stands alone must come from the face of its letter to be put upon it.
  if (hb_unicode_general_category(hb_unicode_funcs_get_default(), character) ==
          HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK &&
      _faces[previous]->Has(character)) {
    return previous;
  }
  for (size_t i = 0; i < _faces.size(); ++i) {
    if (_faces[i]->Has(character)) return i;
  }
  // No face has the character, so the first one shows its sign for a missing glyph.
  return 0;
}

bool Font::CanShow(std::string_view text) const {
  const Buffer characters = CharactersOf(text);
  unsigned count = 0;
  const hb_glyph_info_t* const infos = hb_buffer_get_glyph_infos(characters.get(), &count);
  return std::all_of(infos, infos + count, [this](const hb_glyph_info_t& info) {
    return !IsWrittenToTheLeft(info.codepoint) &&
           std::ranges::any_of(_faces, [&](const auto& face) { return face->Has(info.codepoint); });
  });
}

void Font::Shape(std::string_view line, std::vector<ShapedGlyph>& glyphs) const {
  const Buffer characters = CharactersOf(line);
  unsigned count = 0;
  const hb_glyph_info_t* const infos = hb_buffer_get_glyph_infos(characters.get(), &count);

  size_t face = 0;
  for (unsigned first = 0, end = 0; first < count; first = end) {
    face = FaceFor(infos[first].codepoint, face);
    // If only the second face has "é", the line "aéb" splits into the bytes 0 to 1, 1 to 3 and 3
    // to 4. Starting at first + 1 keeps the outer loop moving.
    for (end = first + 1; end < count && FaceFor(infos[end].codepoint, face) == face;) ++end;
    const size_t firstByte = infos[first].cluster;
    const size_t endByte = end < count ? infos[end].cluster : line.size();
    const size_t firstGlyph = glyphs.size();
    ShapeRun(face, line, firstByte, endByte, glyphs);
    // Characters and glyphs are both in order of their bytes in the line.
    unsigned character = first;
    for (size_t i = firstGlyph; i < glyphs.size(); ++i) {
      while (character + 1 < end && infos[character + 1].cluster <= glyphs[i].Byte) ++character;
      // This is the last character of the run that begins at or before the glyph's byte. A
      // ligature for "fi" at byte 0 gets "f".
      glyphs[i].Character = infos[character].codepoint;
    }
  }
}

void Font::ShapeRun(size_t face, std::string_view line, size_t firstByte, size_t endByte,
                    std::vector<ShapedGlyph>& glyphs) const {
  const Buffer buffer(hb_buffer_create());
  // Passing the whole line with a range shows HarfBuzz the neighbours of the run, and makes
  // clusters count from the start of the line, as Shape expects.
  hb_buffer_add_utf8(buffer.get(), line.data(), static_cast<int>(line.size()),
                     static_cast<unsigned>(firstByte), static_cast<int>(endByte - firstByte));
  // Left to right keeps the clusters ascending, on which the search in Shape rests. The guess
  // below fills in what is still unset, here the script.
  hb_buffer_set_direction(buffer.get(), HB_DIRECTION_LTR);
  // Without a language, the machine's own would decide about the shapes.
  hb_buffer_set_language(buffer.get(), hb_language_from_string("en", -1));
  hb_buffer_guess_segment_properties(buffer.get());
  hb_shape(_faces[face]->Shapes, buffer.get(), nullptr, 0);

  unsigned count = 0;
  const hb_glyph_info_t* const infos = hb_buffer_get_glyph_infos(buffer.get(), &count);
  const hb_glyph_position_t* const positions = hb_buffer_get_glyph_positions(buffer.get(), &count);
  // The HarfBuzz font has no scale set, so its positions are in the file's own units, of which an
  // em has `upem`.
  const float unit = 1.0f / static_cast<float>(hb_face_get_upem(hb_font_get_face(_faces[face]->Shapes)));
  for (unsigned i = 0; i < count; ++i) {
    const hb_glyph_position_t& position = positions[i];
    // Half of the spacing stands on each side, which keeps centred lines centred. An accent takes none, and
    // goes back over that of its letter.
    const bool isAccent = position.x_advance == 0;
    // With a spacing of 0.1, a letter 0.6 wide stands at 0.05 and moves the pen to 0.7. Its accent
    // is meant to start 0.6 after the letter's origin, at 0.65, so it goes back by 0.05.
    const float before = isAccent ? -_spacing / 2 : _spacing / 2;
    glyphs.push_back({{static_cast<uint16_t>(face), static_cast<uint16_t>(infos[i].codepoint)},
                      {static_cast<float>(position.x_offset) * unit + before,
                       static_cast<float>(position.y_offset) * unit},
                      static_cast<float>(position.x_advance) * unit + (isAccent ? 0 : _spacing),
                      0,
                      infos[i].cluster});
  }
}

GlyphField Font::DrawField(GlyphId glyph) const {
  const FT_Face face = _faces.at(glyph.Face)->Outlines;
  // Hinting would bend the outline towards the pixel grid, and a bitmap has no outline. The glyph
  // lands in the face's single slot, which the next load overwrites, so it is drawn at once.
  if (FT_Load_Glyph(face, glyph.Index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
  return DrawGlyphField(face->glyph->outline);
}

}  // namespace Engine
