/*
 * Draws the water that is stirred up around a hex while its object rises: waves, a curtain and
 * spray. OnFrame advances the time and sets the strength, and Draw only reads the two. The parts
 * share the strength, so they calm down together. Their points start on the unit outline of
 * OnOutline and go through the object's transform. Then their height is replaced by one measured
 * from Water::Level, so the water stays at the sea while the object moves.
 */
#include <glm/gtc/constants.hpp>

#include "Engine/App/Application.h"
#include "Engine/Render/Effects/BlendedShapes.h"
#include "Engine/Render/Effects/Mark.h"
#include "Engine/Render/Models/HexTile.h"
#include "Engine/Render/Models/Variation.h"
#include "Engine/Render/Palette.h"
#include "Engine/Render/World/Water.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {
namespace {

constexpr int Sides = 6;
constexpr int ColumnsPerSide = 24;
constexpr int SprayCount = 70;
// Seconds until the water is calm.
constexpr float Calming = 0.6f;

// A point on the outline of a hex whose corners are at radius 1: `share` runs once around.
glm::vec3 OnOutline(float share) {
  // The whole part is the side, the rest is the way along it: a share of 0.25 gives 1.5, the
  // middle between corners 1 and 2.
  const float side = std::floor(share * Sides);
  const auto corner = [](float number) {
    const float angle = glm::two_pi<float>() * number / Sides;
    return glm::vec3(std::cos(angle), 0, std::sin(angle));
  };
  return glm::mix(corner(side), corner(side + 1), share * Sides - side);
}

float Fraction(float value) {
  return value - std::floor(value);
}

}  // namespace

DESCRIBE_COMPONENT(WaterSkirt);

void WaterSkirt::OnFrame() {
  const Transform& transform = Object().GetTransform();
  const float frameTime = static_cast<float>(Application::Current().GetClock().FrameTime());
  const float scale = transform.Scale().x;
  // The tolerances let an object that has all but reached its full size and place count as
  // settled. A scale of 0 does not count as rising.
  const bool isRising = scale > 0 && (scale < 0.99f || std::abs(transform.LocalPosition().y) > 0.02f);
  _time += frameTime;
  // The strength jumps to 1 at once but falls evenly: a frame of 0.06 seconds takes away 0.1.
  _strength = isRising ? 1 : std::max(0.0f, _strength - frameTime / Calming);
}

void WaterSkirt::Draw(BlendedShapes& shapes) const {
  if (_strength <= 0) return;
  DrawWaves(shapes);
  DrawCurtain(shapes);
  DrawSpray(shapes);
}

// A curtain of water that widens towards the sea: from below, foam, water, and a bright crest.
void WaterSkirt::DrawCurtain(BlendedShapes& shapes) const {
  const Transform& transform = Object().GetTransform();
  const float height = transform.Position().y - 0.12f * transform.Scale().y - Water::Level;
  // The upper end has not come out of the sea yet, so there is no height to span.
  if (height <= 0) return;
  constexpr int Columns = Sides * ColumnsPerSide;
  const auto pointAt = [&](int column, float share) {
    // The square bends the curtain outwards at its foot: it stands out by 0.33 at share 0, 0.105
    // at 0.5 and 0.03 at 1.
    const float out = HexTile::CornerRadius + 0.03f + 0.3f * (1 - share) * (1 - share);
    glm::vec3 point = transform.PointToWorld(OnOutline(static_cast<float>(column) / Columns) * out);
    point.y = Water::Level + 0.02f + height * share;
    return point;
  };
  const auto crestAt = [&](int column) {
    // One turn spans the columns of one side, and the sines take whole multiples of it. So the
    // crest repeats on each side and closes without a step where the last column meets the first.
    // At full strength it stays between 0.36 and 0.76 of the height.
    const float turn = glm::two_pi<float>() * static_cast<float>(column) / ColumnsPerSide;
    return _strength *
           (0.56f + 0.13f * std::sin(2 * turn + 3 * _time) + 0.07f * std::sin(3 * turn + 1 - 5 * _time));
  };
  const Color foam = shapes.Colors().Mix("foam").WithAlpha(0.95f);
  const Color water = shapes.Colors().Mix("waterShore").WithAlpha(0.85f);
  // pointAt expects shares of the height, so the division keeps the bright line equally thick: at
  // height 0.9 and full strength it is a share of 0.1, which is 0.09 again. The lower bound keeps
  // the share small when the curtain is very low.
  const float line = 0.09f * _strength / std::max(height, 0.1f);
  for (int column = 0; column < Columns; ++column) {
    const int next = (column + 1) % Columns;
    const float crest = crestAt(column);
    const float nextCrest = crestAt(next);
    // `from` and `to` are shares of the crest, while `above` is a share of the whole height added
    // to the upper edge. The last band has no extent but `above`.
    const auto addBand = [&](float from, float to, float above, const Color& color) {
      shapes.AddQuad({pointAt(column, from * crest), pointAt(column, to * crest + above),
                      pointAt(next, to * nextCrest + above), pointAt(next, from * nextCrest)},
                     color);
    };
    addBand(0, 0.1f, 0, foam);
    addBand(0.1f, 1, 0, water);
    addBand(1, 1, line, foam);
  }
}

// Hexes of foam that run outwards over the sea.
void WaterSkirt::DrawWaves(BlendedShapes& shapes) const {
  const Transform& transform = Object().GetTransform();
  const Color foam = shapes.Colors().Mix("foam");
  for (const float delay : {0.0f, 0.33f, 0.67f}) {
    // A wave lasts 1 / 0.9, about 1.1 seconds. It jumps back to the hex when its alpha and width
    // have reached 0, so the jump does not show.
    const float age = Fraction(0.9f * _time + delay);
    const float inner = HexTile::CornerRadius * (1 + 0.4f * age);
    const float width = 0.28f * (1 - age);
    const Color color = foam.WithAlpha(0.9f * (1 - age) * _strength);
    for (int side = 0; side < Sides; ++side) {
      const auto at = [&](int corner, float radius) {
        glm::vec3 point =
            transform.PointToWorld(OnOutline(static_cast<float>(corner % Sides) / Sides) * radius);
        point.y = Water::Level + 0.015f;
        return point;
      };
      shapes.AddQuad(
          {at(side, inner), at(side, inner + width), at(side + 1, inner + width), at(side + 1, inner)},
          color);
    }
  }
}

// White drops that jump up around the foot, most of them low.
void WaterSkirt::DrawSpray(BlendedShapes& shapes) const {
  const Transform& transform = Object().GetTransform();
  // The same seed at each draw gives each drop the same place, size and pace in every frame, and
  // only the time moves it. Adding, removing or reordering the calls below changes the drops that
  // follow.
  Random chance(7);
  for (int i = 0; i < SprayCount; ++i) {
    const float place = chance.Range(0.0f, 0.999f);
    const float out = chance.Range(1.0f, 1.16f);
    // The cube keeps most drops low: a value of 0.5 gives a height of 0.525, a value of 1 gives
    // 2.1.
    const float height = 0.3f + 1.8f * std::pow(chance.Value(), 3.0f);
    const float size = chance.Range(0.05f, 0.16f);
    const float pace = chance.Range(1.1f, 1.9f);
    const float age = Fraction(_time * pace + chance.Value());
    glm::vec3 point = transform.PointToWorld(OnOutline(place) * HexTile::CornerRadius * (out + 0.06f * age));
    // The product 4 * age * (1 - age) is 0 at both ends and 1 at age 0.5, so a drop leaves the
    // water, peaks at its height and falls back before its next round.
    point.y = Water::Level + 0.05f + 4 * height * age * (1 - age) * _strength;
    shapes.AddSprite(point, size * _strength * (1 - 0.5f * age), 0, Color(1, 1, 1, 0.95f),
                     BlendedShapes::Form::Puff);
  }
}

}  // namespace Engine
