#pragma once

#include "Engine/Render/Ui/Sprite.h"
#include "Engine/Ui/Graphic.h"

namespace Engine {

// A sprite in the middle of the rectangle, as large as fits, in its own colours times that of the image.
// Without a sprite, the whole rectangle in the image's colour.
class Image final : public Graphic {
 public:
  static const Engine::Record& Description();

  // With none, nothing is seen from now on.
  void SetSprite(const AssetRef<Sprite>& sprite);

  void Paint(const Bounds& area, std::vector<PaintedShape>& shapes) override;

 private:
  AssetRef<Sprite> _sprite;
  bool _isForSprites = false;
};

// Shows the picture that a camera draws.
class RawImage final : public Graphic {
 public:
  static const Engine::Record& Description();

  const std::shared_ptr<RenderTexture>& GetTexture() const { return _texture; }
  void SetTexture(std::shared_ptr<RenderTexture> texture);

  void Paint(const Bounds& area, std::vector<PaintedShape>& shapes) override;

 private:
  std::shared_ptr<RenderTexture> _texture;
};

}  // namespace Engine
