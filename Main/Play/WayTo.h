#pragma once

#include <glm/vec2.hpp>
#include <limits>
#include <vector>

#include "Main/Play/ReachableLand.h"

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct ColliderData;
}

namespace Varnholt {

// How the hero comes near enough to a place, from anywhere on his map: round what is solid and past monsters,
// platforms and gates. He only cuts his way through trees and rocks when the way round is long.
//
// Knows the map as it was when this was made.
class WayTo {
 public:
  WayTo(Engine::World& world, const glm::vec2& goal, float nearEnough);
  WayTo(const WayTo&) = delete;

  const glm::vec2& Goal() const { return _goal; }
  // The farthest place on the way that lies straight before the hero. The goal itself where no way leads
  // there.
  glm::vec2 NextFrom(const glm::vec2& hero);

 private:
  // A small square of the map.
  struct Cell {
    glm::vec2 Middle{0};
    // How hard the cell is to cross. None where the hero cannot get.
    float Cost = 0;
    // The next cell on the way to the goal. Null at the goal, and where no way leads there.
    Cell* Next = nullptr;
    // What the whole way from here costs.
    float Distance = std::numeric_limits<float>::max();
  };

  void AddLand(Engine::World& world);
  void AddObstacles(Engine::World& world);
  void AddObstacle(const Common::ColliderData& shape, float cost);
  void FindWays(float nearEnough);
  // Null for a place where the hero cannot get.
  Cell* CellAt(const glm::vec2& place);
  bool IsClear(const glm::vec2& from, const glm::vec2& to);

  glm::vec2 _goal;
  float _heroRadius;
  glm::vec2 _corner{0};
  int _width = 0;
  std::vector<Cell> _cells;
  std::vector<Passage> _passages;
};

}  // namespace Varnholt
