#include "Main/TestScene/TestLand.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "Engine/Render/Models/HexTile.h"

namespace Varnholt {
namespace {

constexpr float WalkerRadius = 0.5f;

// How far a point is from the middle of a hex, with 1 at the hex's edge in whatever direction.
float HexDistance(const glm::vec2& offset) {
  const glm::vec2 way = glm::abs(offset);
  return std::max(way.y, way.x * 0.8660254f + way.y * 0.5f) / Engine::HexTile::SideRadius;
}

}  // namespace

bool TestLand::Contains(const glm::vec2& point) const {
  return std::any_of(Hexes.begin(), Hexes.end(),
                     [&](const glm::vec2& center) { return HexDistance(point - center) <= 1; });
}

glm::vec2 TestLand::Walk(const glm::vec2& from, const glm::vec2& to) const {
  glm::vec2 place = to;
  for (const Body& body : Bodies) {
    const glm::vec2 away = place - body.Center;
    const float distance = glm::length(away), nearest = body.Radius + WalkerRadius;
    if (distance < nearest && distance > 0) place = body.Center + away / distance * nearest;
  }
  // At the shore, the walker still gets on along one of the axes, if there is land.
  for (const glm::vec2 next : {place, glm::vec2(place.x, from.y), glm::vec2(from.x, place.y)}) {
    const glm::vec2 step = next - from;
    const float length = glm::length(step);
    if (length == 0 || Contains(next + step / length * WalkerRadius)) return next;
  }
  return from;
}

}  // namespace Varnholt
