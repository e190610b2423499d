#pragma once

#include <algorithm>
#include <glm/vec2.hpp>

namespace Engine {

// What the game is shown on, in pixels from the bottom left. May change in any frame. Until a host tells its
// own, it is that of an ordinary phone.
struct Screen {
  glm::vec2 Size{1080, 2340};
  // The part that no notch or rounded corner covers.
  glm::vec2 SafeMin{0, 60};
  glm::vec2 SafeMax{1080, 2260};

  // Pixels for each unit in which phones measure.
  float Density() const { return std::min(Size.x, Size.y) / 360; }

  void Resize(const glm::vec2& size) {
    Size = SafeMax = size;
    SafeMin = {0, 0};
  }

  friend bool operator==(const Screen&, const Screen&) = default;
};

}  // namespace Engine
