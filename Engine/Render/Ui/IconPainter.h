#pragma once

#include "Engine/Render/Gpu/RenderTarget.h"
#include "Engine/Render/Gpu/ScreenShader.h"

namespace Engine {

class Palette;
struct Sprite;

// Draws models as icons: from a little above, in a light of their own, with an ink outline.
class IconPainter {
 public:
  IconPainter();

  // Fills a square target, with premultiplied colours. The model's larger side takes up all but the margin,
  // and the outline runs in that.
  void Draw(const Sprite& sprite, const Palette& palette, int margin, float outline,
            const RenderTarget& target) const;

 private:
  // The margin is a share of the picture's half.
  void DrawModel(const Sprite& sprite, const Palette& palette, float margin,
                 const RenderTarget& target) const;

  Shader _models;
  ScreenShader _outlines;
};

}  // namespace Engine
