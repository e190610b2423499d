#pragma once

#include "Engine/Render/Gpu/Shader.h"
#include "Engine/Render/Picture.h"

namespace Engine {

class Palette;
struct Sprite;

// Draws models as icons: from a little above, in a light of their own, with an ink outline.
class IconPainter {
 public:
  IconPainter();

  // A square picture, its colours premultiplied. The model's larger side takes up all but the margin, and the
  // outline runs in that. Draws into a target of its own.
  Picture Draw(const Sprite& sprite, const Palette& palette, int size, int margin, float outline) const;

 private:
  Shader _shader;
};

}  // namespace Engine
