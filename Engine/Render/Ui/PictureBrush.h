#pragma once

#include "Engine/Core/Color.h"
#include "Engine/Render/Ui/DrawQueue.h"

namespace Engine {

struct Paper;

// A part of a texture, as shares of its size: the corners that are seen at the lower left and upper right.
struct TexturePart {
  std::shared_ptr<const Engine::Texture> Texture;
  glm::vec2 LowerLeft{0}, UpperRight{1};
};

// Draws textures whose colours are premultiplied: whatever was drawn into a target.
class PictureBrush {
 public:
  PictureBrush();
  void Paint(const TexturePart& picture, const Bounds& box, const Color& tint, const Paper& paper,
             DrawQueue& queue) const;

 private:
  Brush _brush;
};

}  // namespace Engine
