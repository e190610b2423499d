#pragma once

#include <array>
#include <utility>

#include "Engine/Core/Bounds.h"

namespace Engine {

// The panel of a window that fills most of the screen. What lies behind it need not be drawn.
struct LargePanel {
  // Its canvas among all, and its shape in there.
  size_t Canvas = 0, Shape = 0;
  // Where nothing shines through, in whole pixels. Empty while the panel is small.
  Bounds Inside;
  // How much of the shade behind it is there already.
  float Shade = 1;

  bool LiesOver(size_t canvas, size_t shape) const {
    return std::pair(canvas, shape) < std::pair(Canvas, Shape);
  }
  // The rest of the screen.
  std::array<Bounds, 4> Around(const glm::vec2& screenSize) const {
    return {{{{0, 0}, {screenSize.x, Inside.Min.y}},
             {{0, Inside.Min.y}, {Inside.Min.x, Inside.Max.y}},
             {{Inside.Max.x, Inside.Min.y}, {screenSize.x, Inside.Max.y}},
             {{0, Inside.Max.y}, screenSize}}};
  }

  friend bool operator==(const LargePanel&, const LargePanel&) = default;
};

}  // namespace Engine
