#include "App/Client/Hexes/WayRound.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/gtx/norm.hpp>
#include <glm/vec2.hpp>

#include "App/Client/Hexes/Walking.h"

namespace Varnholt::Client {
namespace {

// Shorter than any obstacle is wide with the unit around it, so that no step leads through one.
constexpr float Step = 0.8f;
// The search ends after so many places. They lie within some four units.
constexpr size_t MostPlaces = 90;

// Looks further and further around the start, on a grid of triangles.
class WayRound {
 public:
  WayRound(Engine::World& world, Engine::Entity unit, const glm::vec3& goal, float nearEnough)
      : _world(world), _unit(unit), _goal(goal), _nearEnough(nearEnough) {}

  std::vector<glm::vec3> Find(const glm::vec3& start) {
    constexpr std::array<glm::ivec2, 6> Sides{{{1, 0}, {0, 1}, {-1, 1}, {-1, 0}, {0, -1}, {1, -1}}};
    _places = {{{0, 0}, start, 0}};
    for (size_t i = 0; i < _places.size() && _places.size() < MostPlaces; ++i) {
      if (i > 0 && IsClear(_places[i].Position)) return WayTo(i);
      for (const glm::ivec2& side : Sides) TryPlace(_places[i].Cell + side, i);
    }
    return {};
  }

 private:
  struct Place {
    glm::ivec2 Cell;
    glm::vec3 Position;
    // The index of the place from which this one is reached.
    size_t Before;
  };

  void TryPlace(const glm::ivec2& cell, size_t before) {
    if (std::ranges::any_of(_places, [&](const Place& place) { return place.Cell == cell; })) return;
    constexpr float Height = 0.8660254f;
    const glm::vec2 offset(static_cast<float>(cell.x) + static_cast<float>(cell.y) / 2,
                           static_cast<float>(cell.y) * Height);
    const glm::vec3 position = _places.front().Position + glm::vec3(offset.x, 0, offset.y) * Step;
    if (CanStep(_places[before].Position, position)) _places.push_back({cell, position, before});
  }

  bool CanStep(const glm::vec3& from, const glm::vec3& to) const {
    constexpr float Tolerance = 0.1f;
    const std::optional<glm::vec3> place = TakeStep(_world, _unit, from, to);
    return place && glm::distance2(*place, to) < Tolerance * Tolerance;
  }

  bool IsClear(glm::vec3 from) const {
    const glm::vec3 way = _goal - from;
    const float length = glm::length(way) - _nearEnough;
    const int steps = static_cast<int>(std::ceil(length / Step));
    for (int i = 0; i < steps; ++i) {
      const glm::vec3 to = from + glm::normalize(way) * (length / static_cast<float>(steps));
      if (!CanStep(from, to)) return false;
      from = to;
    }
    return true;
  }

  std::vector<glm::vec3> WayTo(size_t place) const {
    std::vector<glm::vec3> way;
    for (; place != 0; place = _places[place].Before) way.push_back(_places[place].Position);
    return way;
  }

  Engine::World& _world;
  Engine::Entity _unit;
  glm::vec3 _goal;
  float _nearEnough;
  std::vector<Place> _places;
};

}  // namespace

std::vector<glm::vec3> FindWayRound(Engine::World& world, Engine::Entity unit, const glm::vec3& start,
                                    const glm::vec3& goal, float nearEnough) {
  return WayRound(world, unit, {goal.x, 0, goal.z}, nearEnough).Find({start.x, 0, start.z});
}

}  // namespace Varnholt::Client
