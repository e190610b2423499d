#pragma once

#include <glm/common.hpp>
#include <glm/vec2.hpp>

namespace Engine {

// An upright rectangle, y upwards.
struct Bounds {
  glm::vec2 Min{0}, Max{0};

  glm::vec2 Size() const { return Max - Min; }
  glm::vec2 Center() const { return (Min + Max) * 0.5f; }
  bool IsEmpty() const { return Max.x <= Min.x || Max.y <= Min.y; }
  bool Contains(const glm::vec2& point) const {
    return point.x >= Min.x && point.x < Max.x && point.y >= Min.y && point.y < Max.y;
  }
  // What lies in both; may be empty.
  Bounds And(const Bounds& other) const { return {glm::max(Min, other.Min), glm::min(Max, other.Max)}; }

  friend bool operator==(const Bounds&, const Bounds&) = default;
};

}  // namespace Engine
