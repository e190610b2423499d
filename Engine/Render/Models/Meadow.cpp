/*
 * Grows a meadow of clumps on a hexagonal tile, the same one for the same variant. Build places
 * the clumps, AddClump lays a darker patch and has Grow scatter plants over it, and CanGrowAt
 * keeps these off the platforms and the edge. All sizes and places come from one Random, so an
 * added, removed or reordered draw changes the rest of the meadow.
 */
#include "Engine/Render/Models/Meadow.h"

#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "Engine/Render/Models/HexTile.h"
#include "Engine/Render/Models/Shape.h"
#include "Engine/Render/Models/Variation.h"

namespace Engine {
namespace {

using glm::two_pi;

glm::mat4 Place(const glm::vec3& position, float yaw = 0, float scale = 1) {
  // Scaled first, then turned, then moved, so that neither the scale nor the turn affects the
  // position.
  const glm::mat4 turned = glm::rotate(glm::translate(glm::mat4(1), position), yaw, glm::vec3(0, 1, 0));
  return glm::scale(turned, glm::vec3(scale));
}

// Where platforms stand on the tile: one for each side, this far from the middle and this wide.
constexpr float PlatformDistance = 1.99f;
constexpr float PlatformRadius = 0.9f;
// Nothing grows nearer to the edge of the land.
constexpr float Margin = 0.2f;

// How far a point lies inside the tile.
float InsideOfTile(const glm::vec3& point) {
  const glm::vec2 away = glm::abs(glm::vec2(point.x, point.z));
  // By symmetry one quarter of the hexagon is enough. The larger value belongs to the nearest
  // side: one faces along z, the other 30 degrees off x. The result is negative outside the tile.
  return HexTile::SideRadius - std::max(away.y, 0.8660254f * away.x + 0.5f * away.y);
}

bool CanGrowAt(const glm::vec3& point) {
  if (InsideOfTile(point) < Margin) return false;
  for (int side = 0; side < 6; ++side) {
    // The half step aims at the middles of the sides; the corners lie at whole steps of 60
    // degrees.
    const float angle = two_pi<float>() * (static_cast<float>(side) + 0.5f) / 6;
    const glm::vec3 platform(std::cos(angle) * PlatformDistance, 0, std::sin(angle) * PlatformDistance);
    // The distance counts height as well, so the point has to lie at height 0, as the platforms do
    // here.
    if (glm::distance(point, platform) < PlatformRadius) return false;
  }
  return true;
}

class MeadowBuilder {
 public:
  MeadowBuilder(Mesh& mesh, int variant)
      : _mesh(mesh), _variant(variant), _chance(static_cast<uint64_t>(variant) * 31 + 7) {}

  // Between the platforms there is room in the middle of the tile and towards its corners.
  void Build() {
    std::array<int, 6> corners{0, 1, 2, 3, 4, 5};
    // Each corner is in the list once, so no two clumps land on the same one.
    _chance.Shuffle(std::span<int>(corners));
    const bool growsInMiddle = _variant % 2 == 0;
    if (growsInMiddle) {
      // Drawn in a statement of its own: C++ leaves open in which order arguments are evaluated,
      // and two draws in one call could change places between compilers.
      const float radius = _chance.Range(0.65f, 0.85f);
      AddClump(_chance.Range(0.0f, 0.3f), 0, radius);
    }
    // Counts down to 0, so a draw of 1 makes two clumps, at corners[1] and corners[0].
    for (int i = _chance.Range(1, 3); i >= 0; --i) {
      const float radius = _chance.Range(0.45f, 0.65f);
      AddClump(_chance.Range(2.2f, 2.45f), two_pi<float>() / 6 * static_cast<float>(corners[i]), radius);
    }
  }

 private:
  void AddClump(float distance, float angle, float radius) {
    const glm::vec3 middle(std::cos(angle) * distance, 0, std::sin(angle) * distance);
    AddPatch(middle, radius);
    Grow(_chance.Range(6, 10), middle, radius, &MeadowBuilder::AddTuft);
    // Daisies grow only at the first clump and pebbles only at the second, both a little beyond
    // the radius of the patch.
    if (_clumpCount == 0) Grow(_chance.Range(3, 6), middle, radius * 1.15f, &MeadowBuilder::AddDaisy);
    if (_clumpCount == 1) Grow(_chance.Range(2, 5), middle, radius * 1.2f, &MeadowBuilder::AddPebble);
    ++_clumpCount;
  }

  // Plants that find no room are left out.
  void Grow(int count, const glm::vec3& middle, float radius, void (MeadowBuilder::*add)(const glm::vec3&)) {
    for (int i = 0; i < count; ++i) {
      const float angle = _chance.Range(0.0f, two_pi<float>());
      // The root spreads plants evenly over the area. A draw of 0.25 gives half the radius, and
      // that inner circle holds a quarter of the area.
      const float distance = radius * std::sqrt(_chance.Value());
      const glm::vec3 at =
          middle + glm::vec3(1.25f * std::cos(angle) * distance, 0, std::sin(angle) * distance);
      if (CanGrowAt(at)) (this->*add)(at);
    }
  }

  // Small plants take the light as the ground does, or they would flicker between light and dark.
  void AddFace(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c, int color, int lastColor) {
    const auto add = [this](const glm::vec3& position, int itsColor) {
      // The normal points straight up, whatever way the face leans.
      return _mesh.AddCorner({position, {0, 1, 0}, {itsColor, itsColor}, 1, Surface::Leaves});
    };
    const int first = add(a, color);
    const int second = add(b, color);
    _mesh.AddTriangle(first, second, add(c, lastColor));
  }

  // Darker ground with a wavy edge.
  void AddPatch(const glm::vec3& middle, float radius) {
    constexpr int Steps = 14;
    const int color = _mesh.AddColor("meadow");
    const float turn = _chance.Range(0.0f, two_pi<float>());
    const auto edgeAt = [&](int step) {
      // The remainder makes the last edge point exactly the first, so the ring closes without a
      // gap.
      const float angle = two_pi<float>() * static_cast<float>(step % Steps) / Steps;
      // The waves go round a whole number of times, 3 and 5, so that they meet where the ring
      // closes. The radius stays between 0.68 and 1.32 of its value.
      const float wave = 1 + 0.22f * std::sin(3 * angle + turn) + 0.1f * std::sin(5 * angle);
      return middle + glm::vec3(1.25f * std::cos(angle), 0, std::sin(angle)) * radius * wave +
             glm::vec3(0, 0.012f, 0);
    };
    for (int step = 0; step < Steps; ++step) {
      // The later edge point comes first, which makes the triangle face up.
      AddFace(middle + glm::vec3(0, 0.012f, 0), edgeAt(step + 1), edgeAt(step), color, color);
    }
  }

  // Four blades that lean apart. Each is a pyramid on three sides, bright at its tip.
  void AddTuft(const glm::vec3& at) {
    const float scale = _chance.Range(0.8f, 1.35f);
    const int foot = _mesh.AddColor("bladeFoot");
    const int tip = _mesh.AddColor("blade");
    const float turn = _chance.Range(0.0f, two_pi<float>());
    for (int blade = 0; blade < 4; ++blade) {
      // The blades stand a quarter turn apart, each shifted a little so that the tuft looks less
      // regular.
      const float angle = turn + two_pi<float>() * (static_cast<float>(blade) / 4 + 0.08f * Spread(_chance));
      const float lean = glm::radians(_chance.Range(16.0f, 32.0f));
      const glm::vec3 out(std::cos(angle), 0, std::sin(angle));
      const glm::vec3 across(-out.z, 0, out.x);
      // At scale 1, a blade of length 0.4 that leans by 30 degrees has its tip 0.2 outwards and
      // 0.35 up.
      const glm::vec3 top =
          at + scale * _chance.Range(0.32f, 0.5f) * (out * std::sin(lean) + glm::vec3(0, std::cos(lean), 0));
      const glm::vec3 left = at + scale * (0.02f * out - 0.055f * across);
      const glm::vec3 right = at + scale * (0.02f * out + 0.055f * across);
      const glm::vec3 front = at + scale * 0.09f * out;
      // The three sides go round the foot from left over front to right; the underside stays open.
      AddFace(left, front, top, foot, tip);
      AddFace(front, right, top, foot, tip);
      AddFace(right, left, top, foot, tip);
    }
  }

  // Five petals around a heart, tilted towards the viewer's side.
  void AddDaisy(const glm::vec3& at) {
    const int petal = _mesh.AddColor(_chance.Percent(60) ? "petal" : "petal2");
    const int heart = _mesh.AddColor("petalHeart");
    const float turn = _chance.Range(0.0f, two_pi<float>());
    const glm::vec3 top = at + glm::vec3(0, 0.26f, 0);
    const auto around = [&](float angle, float radius, float height) {
      return top + glm::vec3(std::cos(angle) * radius, height, std::sin(angle) * radius);
    };
    for (int i = 0; i < 5; ++i) {
      const float angle = turn + two_pi<float>() * static_cast<float>(i) / 5;
      // Each petal is two triangles that meet along its middle line, with the outer corners raised
      // by 0.02. It spans 0.9 of the 1.26 radians between petals, which leaves gaps.
      AddFace(top, around(angle + 0.45f, 0.14f, 0.02f), around(angle, 0.17f, 0.0f), petal, petal);
      AddFace(top, around(angle, 0.17f, 0.0f), around(angle - 0.45f, 0.14f, 0.02f), petal, petal);
      const float next = angle + two_pi<float>() / 5;
      // The heart is a low cone of five sides, its tip 0.07 above the middle of the petals.
      AddFace(top + glm::vec3(0, 0.07f, 0), around(next, 0.06f, 0.03f), around(angle, 0.06f, 0.03f), heart,
              heart);
    }
  }

  void AddPebble(const glm::vec3& at) {
    Lump pebble;
    pebble.Detail = 0;
    pebble.Noise = 0.2f;
    pebble.Seed = _chance.Range(1, 100);
    // A draw of 0.1 gives radii of 0.1, 0.06 and 0.08: flatter than wide.
    pebble.Radii = glm::vec3(1, 0.6f, 0.8f) * _chance.Range(0.08f, 0.17f);
    pebble.Top = "rockLight";
    pebble.Bottom = "rockDark";
    Mesh mesh;
    pebble.AddTo(mesh);
    // The lump is made around its own centre and then set down at a point on the ground, so about
    // its lower half lies below height 0.
    _mesh.Add(mesh, Place(at, _chance.Range(0.0f, two_pi<float>())));
  }

  Mesh& _mesh;
  int _variant;
  Random _chance;
  // Tells AddClump which extras a clump gets, so the order in which Build adds the clumps matters.
  int _clumpCount = 0;
};

}  // namespace

void AddMeadow(Mesh& mesh, int variant) {
  MeadowBuilder(mesh, variant).Build();
}

}  // namespace Engine
