/*
 * Packs one slot of a mesh into corners of four words, puts them into a shared TriangleStore, and
 * hands out one ModelPiece for each stored piece when the model is to be drawn. Corners are stored
 * relative to the box around the mesh, and AddPieces puts the scale and the centre back through
 * the matrix. The destructor returns the pieces, so the store has to outlive this object.
 */
#include "Engine/Render/World/StoredMesh.h"

#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <limits>

#include "Engine/Render/Models/Mesh.h"
#include "Engine/Render/Palette.h"
#include "Engine/Render/World/ModelPieces.h"

namespace Engine {
namespace {

// Each of the first three words has 21 bits for a coordinate, 8 for the normal, and 3 for the kind of
// surface.
constexpr float MostSteps = (1 << 21) - 1;

uint32_t ToSteps(float share, float most) {
  return static_cast<uint32_t>(std::lround(std::clamp(share, 0.0f, 1.0f) * most));
}

// The coordinate takes the upper 21 bits, the normal bits 3 to 10 and the kind the lowest three,
// so a kind above 7 would spill into the normal. `inCube` must lie from -1 to 1; what lies outside
// is clamped to the cube's side.
TriangleStore::Corner Pack(const MeshCorner& corner, const glm::vec3& inCube,
                           const std::vector<Color>& colors) {
  TriangleStore::Corner words{};
  for (int axis = 0; axis < 3; ++axis) {
    // Shifted by 127 to have no sign: -1 becomes 0, 0 becomes 127 and 1 becomes 254.
    const uint32_t normal = static_cast<uint32_t>(std::lround(corner.Normal[axis] * 127) + 127);
    words[axis] =
        ToSteps((inCube[axis] + 1) / 2, MostSteps) << 11 | normal << 3 | static_cast<uint32_t>(corner.Kind);
  }
  const Paint& paint = corner.Color;
  const glm::vec3 color =
      glm::mix(glm::vec3(colors[paint.From]), glm::vec3(colors[paint.To]), paint.Share) * paint.Brightness;
  words[3] = ToSteps(color.r, 255) | ToSteps(color.g, 255) << 8 | ToSteps(color.b, 255) << 16 |
             ToSteps(corner.Openness, 255) << 24;
  return words;
}

}  // namespace

StoredMesh::StoredMesh(const Mesh& mesh, size_t slot, const Palette& palette, TriangleStore& store)
    : _store(store) {
  // Has to come first, because the corners below are packed with the centre and size that it
  // finds.
  Measure(mesh);
  std::vector<Color> colors;
  for (const std::string& color : mesh.Colors()) colors.push_back(palette.Mix(color));
  std::vector<TriangleStore::Corner> scenery, living;
  const std::vector<int>& corners = mesh.Slots()[slot];
  for (size_t i = 0; i < corners.size(); i += 3) {
    const MeshCorner& first = mesh.Corners()[corners[i]];
    // Triangles in a colour without alpha are left out.
    if (colors[first.Color.From].a == 0) continue;
    for (size_t j = i; j < i + 3; ++j) {
      const MeshCorner& corner = mesh.Corners()[corners[j]];
      (first.Kind == Surface::Living ? living : scenery)
          .push_back(Pack(corner, (corner.Position - _center) / _size, colors));
    }
  }
  _scenery = Store(std::move(scenery));
  _living = Store(std::move(living));
}

StoredMesh::~StoredMesh() {
  // A part without triangles has a count of 0, so removing it changes nothing.
  for (const Part& part : {_scenery, _living}) _store.Remove(part.FirstPiece, part.PieceCount);
}

void StoredMesh::Measure(const Mesh& mesh) {
  glm::vec3 lowest(std::numeric_limits<float>::max());
  glm::vec3 highest(std::numeric_limits<float>::lowest());
  for (const MeshCorner& corner : mesh.Corners()) {
    lowest = glm::min(lowest, corner.Position);
    highest = glm::max(highest, corner.Position);
  }
  _center = (lowest + highest) * 0.5f;
  _reach = highest - _center;
  // One size for all axes keeps the proportions: a reach of 2, 1 and 0.5 gives 2, and the mesh
  // fills the cube along x alone. The tiny minimum avoids a division by zero for a mesh that is a
  // single point.
  _size = std::max({_reach.x, _reach.y, _reach.z, 1e-6f});
}

StoredMesh::Part StoredMesh::Store(std::vector<TriangleStore::Corner> corners) {
  // Rounded up as the store does it, so 61 corners make 2 pieces. It is counted before the corners
  // are moved away.
  const size_t pieceCount = (corners.size() + TriangleStore::PieceSize - 1) / TriangleStore::PieceSize;
  return {_store.Add(std::move(corners)), pieceCount};
}

void StoredMesh::AddPieces(const glm::mat4& toWorld, ModelPiece look, ModelPieces& scenery,
                           ModelPieces& living) const {
  // Read from right to left: a stored corner is scaled up, moved to the mesh's centre, and then
  // taken to the world.
  const glm::mat4 place = glm::scale(glm::translate(toWorld, _center), glm::vec3(_size));
  for (int row = 0; row < 3; ++row) look.Place[row] = glm::row(place, row);
  const auto add = [&look](const Part& part, ModelPieces& pieces) {
    for (size_t i = 0; i < part.PieceCount; ++i) {
      look.Start = TriangleStore::PlaceOf(part.FirstPiece + i);
      pieces.Add(look);
    }
  };
  add(_scenery, scenery);
  add(_living, living);
}

}  // namespace Engine
