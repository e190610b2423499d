/*
 * Builds the mesh of a six-sided tile for each pair of joined sides and variant, and keeps it for
 * later calls. HexTileMesh() looks the pair up and, when it is new, lets HexTileBuilder go round
 * the sides: turf first, then a groove where a tile joins, or a wall with teeth where none does.
 * The meadow follows, and a simpler mesh from CasterOf() is attached for shadows, one for each
 * variant.
 */
#include <fmt/core.h>

#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include <map>

#include "Engine/Render/Models/HexTile.h"
#include "Engine/Render/Models/Meadow.h"
#include "Engine/Render/Models/Shape.h"
#include "Engine/Render/Models/Variation.h"

namespace Engine {
namespace {

constexpr int Sides = 6;
// Triangles along each side of a sector of turf.
constexpr int TurfSteps = 5;

constexpr float FreeTurf = 3.145f;
constexpr float JoinedTurf = 3.225f;
constexpr float FringeTop = -0.34f;

// Where one band of a wall ends. Walls run down from the turf's edge.
struct WallPoint {
  float CornerRadius;
  float Height;
  // Paints the band that ends at this point. AddBand() reads it from the lower point only, so the
  // first point's colour is not used.
  const char* Color;
};
constexpr std::array<WallPoint, 10> Wall{{{FreeTurf, 0, ""},
                                          {HexTile::CornerRadius, -0.12f, "edge"},
                                          {HexTile::CornerRadius, FringeTop, "fringe"},
                                          {3.175f, -0.42f, "earth1*.8"},
                                          {3.175f, -0.78f, "earth1"},
                                          {3.115f, -0.8f, "earth2"},
                                          {3.115f, -1.12f, "earth2"},
                                          {3.215f, -1.14f, "earth3+16%white"},
                                          {3.215f, -1.5f, "earth3"},
                                          {3.215f, -1.9f, "earth3"}}};

// The groove between joined tiles. Its foot reaches under the neighbour, so that nothing shines through
// between them.
constexpr std::array<WallPoint, 3> Groove{{{JoinedTurf, 0, ""},
                                           {HexTile::CornerRadius, -0.05f, "groundDark+22%edge"},
                                           {HexTile::CornerRadius + 0.03f, -0.3f, "groundDark"}}};

glm::vec3 Around(float angle, float radius, float height = 0) {
  return {std::cos(angle) * radius, height, std::sin(angle) * radius};
}

// Corners -1, 6 and 7 work too, as the circle repeats; EndOfBand() asks for them.
float CornerAngle(int corner) {
  return glm::two_pi<float>() * static_cast<float>(corner) / Sides;
}

// The teeth of all sides draw from one run of random numbers, so those of a side depend on how
// many free sides came before it.
class HexTileBuilder {
 public:
  HexTileBuilder(Mesh& mesh, int variant)
      : _mesh(mesh), _chance(static_cast<uint64_t>(variant) + 1), _variant(variant) {}

  void Build(int joinedSides) {
    _joinedSides = joinedSides;
    for (int side = 0; side < Sides; ++side) {
      AddTurf(side, IsJoined(side) ? JoinedTurf : FreeTurf);
      if (IsJoined(side)) {
        for (size_t i = 1; i < Groove.size(); ++i) AddBand(side, Groove[i - 1], Groove[i]);
      } else {
        for (size_t i = 1; i < Wall.size(); ++i) AddBand(side, Wall[i - 1], Wall[i]);
        AddTeeth(side);
      }
    }
  }

 private:
  // Sides -1 and 6 wrap round to 5 and 0, so the neighbours of the first and last side can be
  // asked for directly.
  bool IsJoined(int side) const { return (_joinedSides >> (side + Sides) % Sides & 1) != 0; }

  // Where a band of this side reaches one of its two corners. Beside a joined side it runs on into the land,
  // to meet the neighbour's wall.
  glm::vec3 EndOfBand(int side, int end, const WallPoint& point) const {
    const int corner = side + end;
    const int next = end == 1 ? corner + 1 : corner - 1;
    if (IsJoined(side) || !IsJoined(end == 1 ? side + 1 : side - 1)) {
      return Around(CornerAngle(corner), point.CornerRadius, point.Height);
    }
    // This side is free and the one round the corner is joined. The band's end goes from the full
    // corner along the joined side, by as much as the point lies further in: 0.2 for a radius of
    // 3.115. The neighbour reckons the same way from the shared corner.
    const glm::vec3 at = Around(CornerAngle(corner), HexTile::CornerRadius, point.Height);
    const glm::vec3 along = Around(CornerAngle(next), HexTile::CornerRadius, point.Height) - at;
    return at + glm::normalize(along) * (HexTile::CornerRadius - point.CornerRadius);
  }

  // The calls give the corners counter-clockwise as seen from outside; a new one has to do the
  // same for its face to look outwards.
  void AddFace(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c, const Paint& color) {
    MeshCorner corner;
    corner.Color = color;
    std::array<MeshCorner, 3> corners{corner, corner, corner};
    corners[0].Position = a;
    corners[1].Position = b;
    corners[2].Position = c;
    _mesh.AddFacet(corners[0], corners[1], corners[2]);
  }

  // A sector of the turf: small triangles in three tones that lie in large patches.
  void AddTurf(int side, float radius) {
    // One step leads from the middle towards a corner, the other runs parallel to the rim. Row n,
    // counted from 0, holds n + 1 triangles that point inwards and n between them, 25 in all.
    const glm::vec3 along = Around(CornerAngle(side), radius / TurfSteps);
    const glm::vec3 across = Around(CornerAngle(side + 1), radius / TurfSteps) - along;
    const auto pointAt = [&](int row, int column) {
      return along * static_cast<float>(row) + across * static_cast<float>(column);
    };
    for (int row = 0; row < TurfSteps; ++row) {
      for (int column = 0; column <= row; ++column) {
        AddTurfFace(pointAt(row, column), pointAt(row + 1, column + 1), pointAt(row + 1, column));
        if (column < row)
          AddTurfFace(pointAt(row, column), pointAt(row, column + 1), pointAt(row + 1, column + 1));
      }
    }
  }

  void AddTurfFace(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c) {
    const glm::vec3 middle = (a + b + c) / 3.0f;
    // One step of free turf is about 0.63 long but only 0.26 in the noise, so tones change slowly
    // from triangle to triangle. Each variant reads another part of the noise.
    const float noise =
        SmoothNoise(glm::vec2(middle.x, middle.z) * 0.42f + 11.0f * static_cast<float>(_variant));
    const char* const tone = noise > 0.62f ? "groundLight" : noise < 0.36f ? "groundDark" : "ground";
    const int color = _mesh.AddColor(tone);
    AddFace(a, b, c, {color, color});
  }

  void AddBand(int side, const WallPoint& from, const WallPoint& to) {
    const int color = _mesh.AddColor(to.Color);
    const glm::vec3 upperLeft = EndOfBand(side, 0, from);
    const glm::vec3 lowerRight = EndOfBand(side, 1, to);
    AddFace(upperLeft, EndOfBand(side, 1, from), lowerRight, {color, color});
    AddFace(upperLeft, lowerRight, EndOfBand(side, 0, to), {color, color});
  }

  // Turf hangs over the earth in uneven teeth.
  void AddTeeth(int side) {
    const int color = _mesh.AddColor("fringe");
    const glm::vec3 left = Around(CornerAngle(side), HexTile::CornerRadius);
    const glm::vec3 along = glm::normalize(Around(CornerAngle(side + 1), HexTile::CornerRadius) - left);
    for (int tooth = 0; tooth < 7; ++tooth) {
      // A side of a regular hexagon is as long as its corner radius, so half of that is the side's
      // middle. The seven teeth stand 0.47 apart around it, from about 0.25 to 3.07 along 3.315,
      // before the random shift.
      const float place =
          HexTile::CornerRadius / 2 + 0.47f * static_cast<float>(tooth - 3) + 0.08f * Spread(_chance);
      const float halfWidth = _chance.Range(0.14f, 0.24f);
      const glm::vec3 top = left + along * place + glm::vec3(0, FringeTop, 0);
      // Tips end between -0.46 and -0.62, in front of the earth, which lies further in.
      const glm::vec3 tip = top - glm::vec3(0, _chance.Range(0.12f, 0.28f), 0);
      const glm::vec3 half = along * halfWidth;
      AddFace(top - half, top + half, tip + half * 0.6f, {color, color});
      AddFace(top - half, tip + half * 0.6f, tip - half * 0.6f, {color, color});
    }
  }

  Mesh& _mesh;
  Random _chance;
  int _variant;
  int _joinedSides = 0;
};

// Tiles cast the same shadow on whatever side they join.
std::shared_ptr<const Mesh> CasterOf(int variant) {
  static std::map<int, std::shared_ptr<Mesh>> casters;
  std::shared_ptr<Mesh>& mesh = casters[variant];
  if (mesh) return mesh;
  mesh = std::make_shared<Mesh>();
  // The points of the profile are a radius and a height, beginning with 0@0 3.145@0 3.315@-.12
  // 3.315@-0.34. This is the outline of a tile whose sides are all free, whatever sides join.
  Lathe body;
  body.Sides = Sides;
  // The turf hangs over, and the earth below must not lie inside.
  body.Profile =
      fmt::format("0@0 {0}@0 {1}@-.12 {1}@{2} 3.1@-.42 3.1@-1.9", FreeTurf, HexTile::CornerRadius, FringeTop);
  body.AddTo(*mesh);
  AddMeadow(*mesh, variant);
  return mesh;
}

}  // namespace

std::shared_ptr<Mesh> HexTileMesh(int joinedSides, int variant) {
  static std::map<std::pair<int, int>, std::shared_ptr<Mesh>> meshes;
  // A new pair adds an empty pointer, which is filled below. Elements of a std::map do not move,
  // so the reference stays valid.
  std::shared_ptr<Mesh>& mesh = meshes[{joinedSides, variant}];
  if (!mesh) {
    mesh = std::make_shared<Mesh>();
    HexTileBuilder(*mesh, variant).Build(joinedSides);
    AddMeadow(*mesh, variant);
    mesh->SetCaster(CasterOf(variant));
  }
  return mesh;
}

}  // namespace Engine
