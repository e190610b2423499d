#pragma once

#include "Engine/Render/Ui/Paper.h"

namespace Engine {

// A box on the screen that shows a part of a texture, as shaders take it in.
struct TexturedBox {
  // Where the clip cuts the box, it cuts the texture as well. `from` is seen at the lower left, `to` at the
  // upper right.
  TexturedBox(const Paper& paper, const Bounds& box, const glm::vec2& from, const glm::vec2& to) {
    const Bounds seen = paper.Cut(box);
    Corner = paper.Point(seen.Min);
    Across = paper.ToPixels[0] * seen.Size().x;
    Up = paper.ToPixels[1] * seen.Size().y;
    From = glm::mix(from, to, (seen.Min - box.Min) / box.Size());
    To = glm::mix(from, to, (seen.Max - box.Min) / box.Size());
  }

  // The lower left corner, then the sides, in pixels.
  glm::vec2 Corner, Across, Up;
  glm::vec2 From, To;
};

}  // namespace Engine
