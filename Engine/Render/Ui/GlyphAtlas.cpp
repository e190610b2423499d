#include "Engine/Render/Ui/GlyphAtlas.h"

#include <algorithm>

namespace Engine {
namespace {

constexpr int Width = 1024;
constexpr int FirstHeight = 512;
// Keeps neighbours out of each other's edges when texels are mixed.
constexpr int Gap = 1;

}  // namespace

GlyphAtlas::GlyphAtlas() {
  SetHeight(FirstHeight);
}

const GlyphAtlas::Cell& GlyphAtlas::Find(const std::shared_ptr<const Font>& font, GlyphId glyph) {
  const auto [place, isNew] = _cells.try_emplace({font, glyph.Face, glyph.Index});
  Cell& cell = place->second;
  if (!isNew) return cell;

  const GlyphField field = font->DrawField(glyph);
  if (field.Width == 0) return cell;
  cell = {Reserve({field.Width, field.Height}), {field.Width, field.Height}, {field.Left, field.Top}};
  for (int row = 0; row < field.Height; ++row) {
    std::copy_n(field.Texels.begin() + static_cast<ptrdiff_t>(row) * field.Width, field.Width,
                _texels.begin() + static_cast<ptrdiff_t>(cell.Corner.y + row) * Width + cell.Corner.x);
  }
  _texture->Write(cell.Corner, cell.Size, field.Texels.data());
  return cell;
}

glm::ivec2 GlyphAtlas::Reserve(glm::ivec2 size) {
  if (_nextCorner.x + size.x > Width) {
    _nextCorner = {0, _nextCorner.y + _shelfHeight + Gap};
    _shelfHeight = 0;
  }
  while (_nextCorner.y + size.y > _texture->Size().y) SetHeight(_texture->Size().y * 2);
  const glm::ivec2 corner = _nextCorner;
  _nextCorner.x += size.x + Gap;
  _shelfHeight = std::max(_shelfHeight, size.y);
  return corner;
}

void GlyphAtlas::SetHeight(int height) {
  const glm::ivec2 size(Width, height);
  _texels.resize(static_cast<size_t>(Width) * height);
  _texture = std::make_shared<Texture>(size, PixelFormat::R8);
  _texture->Write({0, 0}, size, _texels.data());
}

}  // namespace Engine
