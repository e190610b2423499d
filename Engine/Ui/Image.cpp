/*
 * Turns an image into at most one shape: a sprite in a square, a plain slab, or a camera's texture
 * over the whole rectangle.
 */
#include "Engine/Ui/Image.h"

#include <algorithm>
#include <utility>

#include "Engine/Scene/ComponentClass.h"

namespace Engine {

DESCRIBE_COMPONENT_WITH(Image, .Inherits<Graphic>().Optional("_sprite"), _sprite);
DESCRIBE_COMPONENT_WITH(RawImage, .Inherits<Graphic>());

void Image::SetSprite(const AssetRef<Sprite>& sprite) {
  // The flag is checked too, so that a first call without a sprite still ends the plain fill.
  if (sprite == _sprite && _isForSprites) return;
  _sprite = sprite;
  _isForSprites = true;
  MarkPaintDue();
}

void Image::Paint(const Bounds& area, std::vector<PaintedShape>& shapes) {
  if (_sprite) {
    // In an area of 200 × 100, half is 50, giving a centred square of 100.
    const glm::vec2 half(std::min(area.Size().x, area.Size().y) / 2);
    const Bounds square{area.Center() - half, area.Center() + half};
    shapes.push_back({.What = PaintedPicture{.Box = square, .Icon = _sprite.Share(), .Tint = GetColor()}});
  } else if (!_isForSprites) {
    shapes.push_back({.What = PaintedSlab{.Box = area, .Face = {GetColor(), GetColor()}}});
  }
}

void RawImage::SetTexture(std::shared_ptr<RenderTexture> texture) {
  _texture = std::move(texture);
  MarkPaintDue();
}

void RawImage::Paint(const Bounds& area, std::vector<PaintedShape>& shapes) {
  // Nothing is painted until there is a texture.
  if (!_texture) return;
  shapes.push_back({.What = PaintedPicture{.Box = area, .Texture = _texture, .Tint = GetColor()}});
}

}  // namespace Engine
