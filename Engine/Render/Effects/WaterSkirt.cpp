#include <glm/gtc/constants.hpp>

#include "Engine/Render/Effects/BlendedShapes.h"
#include "Engine/Render/Effects/Mark.h"
#include "Engine/Render/Models/HexTile.h"
#include "Engine/Render/Palette.h"
#include "Engine/Render/World/Water.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {
namespace {

constexpr int ColumnsPerSide = 24;

}  // namespace

DESCRIBE_COMPONENT(WaterSkirt, Strength);

// A curtain that widens towards the sea: from below, foam, water, and a bright crest.
void WaterSkirt::Draw(BlendedShapes& shapes) const {
  if (Strength <= 0) return;
  const Transform& transform = Object().GetTransform();
  const float edge = transform.Position().y - 0.12f * transform.Scale().y;
  const float height = edge - Water::Level;
  const Color foam = shapes.Colors().Mix("foam").WithAlpha(0.95f);
  const Color water = shapes.Colors().Mix("waterShore").WithAlpha(0.85f);

  const auto pointAt = [&](int column, float share) {
    const int side = column / ColumnsPerSide;
    const float along = static_cast<float>(column % ColumnsPerSide) / ColumnsPerSide;
    const float angle = glm::two_pi<float>() / 6;
    const float out = 1 + (0.03f + 0.26f * (1 - share) * (1 - share)) / HexTile::SideRadius;
    const float from = angle * static_cast<float>(side);
    const glm::vec3 corner = glm::vec3(std::cos(from), 0, std::sin(from)) * HexTile::CornerRadius * out;
    const glm::vec3 next =
        glm::vec3(std::cos(from + angle), 0, std::sin(from + angle)) * HexTile::CornerRadius * out;
    glm::vec3 point = transform.PointToWorld(glm::mix(corner, next, along));
    point.y = Water::Level + 0.02f + height * share;
    return point;
  };
  const auto crestAt = [&](int column) {
    const float turn = glm::two_pi<float>() * static_cast<float>(column) / ColumnsPerSide;
    return Strength * (0.56f + 0.13f * std::sin(2 * turn) + 0.07f * std::sin(3 * turn + 1));
  };

  constexpr int Columns = 6 * ColumnsPerSide;
  for (int column = 0; column < Columns; ++column) {
    const int next = (column + 1) % Columns;
    const float crest = crestAt(column);
    const float nextCrest = crestAt(next);
    const float line = 0.09f * Strength / std::max(height, 0.1f);
    const auto addBand = [&](float low, float nextLow, float high, float nextHigh, const Color& color) {
      shapes.AddQuad(
          {pointAt(column, low), pointAt(column, high), pointAt(next, nextHigh), pointAt(next, nextLow)},
          color);
    };
    addBand(0, 0, 0.1f * crest, 0.1f * nextCrest, foam);
    addBand(0.1f * crest, 0.1f * nextCrest, crest, nextCrest, water);
    addBand(crest, nextCrest, crest + line, nextCrest + line, foam);
  }
}

}  // namespace Engine
