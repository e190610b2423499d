#pragma once

#include <glm/common.hpp>
#include <glm/mat3x2.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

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

  // The upright box around this one once it has been moved, turned and scaled.
  Bounds Changed(const glm::mat3x2& change) const {
    const glm::vec2 center = change * glm::vec3(Center(), 1);
    const glm::vec2 reach = (glm::abs(change[0]) * Size().x + glm::abs(change[1]) * Size().y) * 0.5f;
    return {center - reach, center + reach};
  }

  friend bool operator==(const Bounds&, const Bounds&) = default;
};

}  // namespace Engine
