/*
 * Turns one slot of a mesh into vertex and index buffers on the graphics card and draws it for a
 * run of instances in one call. The constructor mixes the palette's colours, packs the corners of
 * the mesh, and sorts the slot's triangles so that the living ones form the tail of the index
 * buffer. Draw then binds the wanted instances and takes either the whole index range or that
 * tail. The locations 0 to 7 in the two layouts have to match those declared in ModelInput.
 */
#include "Engine/Render/World/PaintedMesh.h"

#include <limits>

#include "Engine/Render/Models/Mesh.h"
#include "Engine/Render/Palette.h"

namespace Engine {
namespace {

struct Vertex {
  glm::vec3 Position;
  // The fourth is the kind of surface.
  std::array<int8_t, 4> Normal;
  // The fourth is the openness.
  std::array<uint8_t, 4> Color;
};

using FieldType = VertexField::Type;

const VertexLayout VertexFields{sizeof(Vertex),
                                {{0, 3, offsetof(Vertex, Position)},
                                 {1, 4, offsetof(Vertex, Normal), FieldType::SignedShare},
                                 {2, 4, offsetof(Vertex, Color), FieldType::Share}}};

// The rows of Place lie one vec4 apart. The last field starts at Hue and reads four floats in a
// row, so Hue, Glow, Alpha and VisibleShare must stay neighbours in this order.
const VertexLayout InstanceFields{sizeof(ModelInstance),
                                  {{3, 4, 0},
                                   {4, 4, sizeof(glm::vec4)},
                                   {5, 4, 2 * sizeof(glm::vec4)},
                                   {6, 4, offsetof(ModelInstance, Tint), FieldType::Share},
                                   {7, 4, offsetof(ModelInstance, Hue)}},
                                  true};

// Clamping comes first, so a colour brightened beyond 1 ends at 255 instead of wrapping around.
uint8_t ToByte(float share) {
  return static_cast<uint8_t>(std::lround(std::clamp(share, 0.0f, 1.0f) * 255));
}
// Nothing is clamped here, so the share must lie from -1 to 1, which gives -127 to 127.
int8_t ToSignedByte(float share) {
  return static_cast<int8_t>(std::lround(share * 127));
}

Vertex ToVertex(const MeshCorner& corner, const std::vector<Color>& colors) {
  const Paint& paint = corner.Color;
  // Brightness applies after the blend: 0.2 and 0.6 with a share of 0.5 give 0.4, and a brightness
  // of 1.5 makes that 0.6, stored as 153.
  const glm::vec3 color =
      glm::mix(glm::vec3(colors[paint.From]), glm::vec3(colors[paint.To]), paint.Share) * paint.Brightness;
  return {corner.Position,
          {ToSignedByte(corner.Normal.x), ToSignedByte(corner.Normal.y), ToSignedByte(corner.Normal.z),
           static_cast<int8_t>(corner.Kind)},
          {ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(corner.Openness)}};
}

}  // namespace

const std::string_view ModelInput = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normalAndSurface;
layout(location = 2) in vec4 colorAndOpenness;
// The rows of a matrix.
layout(location = 3) in vec4 placeX;
layout(location = 4) in vec4 placeY;
layout(location = 5) in vec4 placeZ;
layout(location = 6) in vec4 tint;
// Hue, glow, alpha, visible share.
layout(location = 7) in vec4 look;

vec3 ToWorld(vec4 p) { return vec3(dot(placeX, p), dot(placeY, p), dot(placeZ, p)); }
vec3 NormalInWorld() { return normalize(ToWorld(vec4(normalAndSurface.xyz, 0.0))); }
)";

PaintedMesh::PaintedMesh(const Mesh& mesh, size_t slot, const Palette& palette) {
  std::vector<Color> colors;
  for (const std::string& color : mesh.Colors()) colors.push_back(palette.Mix(color));

  // The bounds start inside out, so the first corner sets both. They cover the corners of the
  // whole mesh, not just those of this slot.
  glm::vec3 lowest(std::numeric_limits<float>::max());
  glm::vec3 highest(std::numeric_limits<float>::lowest());
  std::vector<Vertex> vertices;
  for (const MeshCorner& corner : mesh.Corners()) {
    vertices.push_back(ToVertex(corner, colors));
    lowest = glm::min(lowest, corner.Position);
    highest = glm::max(highest, corner.Position);
  }
  _center = (lowest + highest) * 0.5f;
  _radius = glm::distance(lowest, highest) * 0.5f;

  // What has a colour without alpha is left out. The living come last, so that they can be drawn alone.
  std::vector<int> triangles;
  std::vector<int> living;
  const std::vector<int>& corners = mesh.Slots()[slot];
  for (size_t i = 0; i < corners.size(); i += 3) {
    // The first corner speaks for its whole triangle, both for the alpha and for the kind of
    // surface.
    const MeshCorner& first = mesh.Corners()[corners[i]];
    if (colors[first.Color.From].a == 0) continue;
    std::vector<int>& list = first.Kind == Surface::Living ? living : triangles;
    list.insert(list.end(), &corners[i], &corners[i] + 3);
  }
  // Taken before the living are appended, so it is where they start. With 30 other indices and 12
  // living ones, this is 30 and the count 42.
  _firstLiving = triangles.size();
  triangles.insert(triangles.end(), living.begin(), living.end());
  _count = triangles.size();

  _vertices.Write(vertices);
  _indices.Write(triangles);
  _geometry.SetVertices(_vertices, VertexFields);
  _geometry.SetIndices(_indices);
}

void PaintedMesh::Draw(Part part, const GpuBuffer& instances, size_t first, size_t count) {
  const size_t start = part == Part::Living ? _firstLiving : 0;
  // Set anew for each draw, because the buffer and the first instance may differ between calls.
  _geometry.SetVertices(instances, InstanceFields, first * sizeof(ModelInstance));
  _geometry.DrawInstances(count, _count - start, start);
}

}  // namespace Engine
