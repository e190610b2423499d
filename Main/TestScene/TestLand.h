#pragma once

#include <glm/vec2.hpp>
#include <vector>

namespace Varnholt {

// Where one can walk in the test scene: on its hexes, around what stands there.
struct TestLand {
  struct Body {
    glm::vec2 Center;
    float Radius;
  };

  // Middles of the hexes.
  std::vector<glm::vec2> Hexes;
  std::vector<Body> Bodies;

  bool Contains(const glm::vec2& point) const;
  // Where a walker ends up who wants to go from one place to another: he slides along what is in his way.
  glm::vec2 Walk(const glm::vec2& from, const glm::vec2& to) const;
};

}  // namespace Varnholt
