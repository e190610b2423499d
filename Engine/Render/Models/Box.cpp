/*
 * Builds a box with an optional bevel around its top. Three level rings of four corners, lid, edge
 * and foot, are laid out first; quads then join neighbouring rings and close the top and the
 * bottom. The box stands on height 0, centred on the other two axes.
 */
#include "Engine/Render/Models/Shape.h"
#include "Engine/Render/Models/Variation.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {
namespace {

using Quad = std::array<MeshCorner, 4>;

// The corners run clockwise, seen from above.
Quad Level(float halfWidth, float height, float halfDepth, float openness, Surface kind) {
  Quad corners;
  const std::array<glm::vec2, 4> signs{{{-1, -1}, {-1, 1}, {1, 1}, {1, -1}}};
  for (size_t i = 0; i < 4; ++i) {
    corners[i].Position = {signs[i].x * halfWidth, height, signs[i].y * halfDepth};
    corners[i].Openness = openness;
    corners[i].Kind = kind;
  }
  return corners;
}

}  // namespace

DESCRIBE_COMPONENT(Box, Kind, Slot, Occlusion, Noise, Seed, Size, Bevel, Top, Side);

void Box::AddTo(Mesh& mesh) const {
  Random chance(static_cast<uint64_t>(Seed));
  const glm::vec3 half = Size * 0.5f;
  // With a Size of (2, 1, 2) and a Bevel of 0.1, the lid reaches 0.9 to each side at height 1, and
  // the edge reaches 1 at height 0.9.
  const Quad lid = Level(half.x - Bevel, Size.y, half.z - Bevel, 1, Kind);
  const Quad edge = Level(half.x, Size.y - Bevel, half.z, 1, Kind);
  const Quad foot = Level(half.x, 0, half.z, Occlusion, Kind);
  const int top = mesh.AddColor(Top);
  const int side = Side.empty() ? top : mesh.AddColor(Side);

  const auto addQuad = [&](const MeshCorner& a, const MeshCorner& b, const MeshCorner& c, const MeshCorner& d,
                           const Paint& paint) {
    Quad corners{a, b, c, d};
    // Varied once for each quad, so both its triangles have the same colour.
    const Paint color = Vary(paint, chance);
    for (MeshCorner& corner : corners) corner.Color = color;
    mesh.AddFacet(corners[0], corners[1], corners[2], Slot);
    mesh.AddFacet(corners[0], corners[2], corners[3], Slot);
  };
  addQuad(lid[0], lid[1], lid[2], lid[3], {top, top});
  const int white = mesh.AddColor("white");
  for (size_t i = 0; i < 4; ++i) {
    const size_t next = (i + 1) % 4;
    // Without a bevel, lid and edge coincide, and these quads would have no area.
    if (Bevel > 0) addQuad(lid[next], lid[i], edge[i], edge[next], {top, white, 0.25f});
    addQuad(edge[next], edge[i], foot[i], foot[next], {side, side});
  }
  // The order is reversed, so that this face looks down.
  addQuad(foot[3], foot[2], foot[1], foot[0], {side, side});
}

}  // namespace Engine
