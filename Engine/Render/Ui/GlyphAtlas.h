#pragma once

#include <map>
#include <memory>
#include <tuple>

#include "Engine/Render/Gpu/Texture.h"
#include "Engine/Text/Font.h"

namespace Engine {

// The distance fields of all glyphs drawn so far, in one texture that grows when it is full. One field serves
// every size, outline and shadow.
class GlyphAtlas {
 public:
  // Where a glyph lies in the texture, in texels from its upper left corner.
  struct Cell {
    glm::ivec2 Corner{0}, Size{0};
    // From the glyph's origin to the upper left corner, in texels, y upwards.
    glm::ivec2 Bearing{0};
  };

  GlyphAtlas();

  // Draws the glyph when it is new. A blank has a cell without size.
  const Cell& Find(const std::shared_ptr<const Font>& font, GlyphId glyph);
  // Valid for the cells found so far, also after it has grown.
  std::shared_ptr<const Texture> GetTexture() const { return _texture; }

 private:
  using Key = std::tuple<std::shared_ptr<const Font>, uint16_t, uint16_t>;

  glm::ivec2 Reserve(glm::ivec2 size);
  void SetHeight(int height);

  std::shared_ptr<Texture> _texture;
  // What the texture holds, to fill a larger one.
  std::vector<uint8_t> _texels;
  std::map<Key, Cell> _cells;
  // Cells stand side by side on shelves, which lie below one another.
  glm::ivec2 _nextCorner{0};
  int _shelfHeight = 0;
};

}  // namespace Engine
