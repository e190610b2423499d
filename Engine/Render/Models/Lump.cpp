/*
 * Makes lumps: spheres of triangles, stretched by Radii and dented by noise. SphereOf keeps one
 * unit sphere for each detail, beginning with an icosahedron and halving the edges of the one
 * before. Add shapes and paints such a sphere, with shared corners when smooth and separate facets
 * otherwise. AddSimplerTo picks a coarser sphere where the difference stays within a tolerance,
 * and answers whether its result can replace the exact lump.
 */
#include <map>

#include "Engine/Render/Models/Shape.h"
#include "Engine/Render/Models/Variation.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {
namespace {

// Points on a sphere of radius 1, joined to triangles.
struct Sphere {
  std::vector<glm::vec3> Points;
  std::vector<std::array<int, 3>> Faces;
};

Sphere Icosahedron() {
  const float longSide = (1 + std::sqrt(5.0f)) / 2;
  Sphere sphere;
  for (int axis = 0; axis < 3; ++axis) {
    for (const float a : {-1.0f, 1.0f}) {
      // Three axes with two signs for each of the two lengths make the 12 corners.
      for (const float b : {-longSide, longSide}) {
        glm::vec3 point(0);
        point[axis] = a;
        point[(axis + 1) % 3] = b;
        sphere.Points.push_back(glm::normalize(point));
      }
    }
  }
  // Neighbours are the points at the shortest distance.
  const float edge = 2 / std::sqrt(1 + longSide * longSide) + 0.01f;
  // Neighbours are about 1.05 apart on the unit sphere and the next nearest points about 1.70, so
  // the small addition to the limit absorbs rounding without letting in a wrong pair.
  const auto areNeighbours = [&](int a, int b) {
    return glm::distance(sphere.Points[a], sphere.Points[b]) < edge;
  };
  for (int a = 0; a < 12; ++a) {
    for (int b = a + 1; b < 12; ++b) {
      for (int c = b + 1; c < 12; ++c) {
        if (areNeighbours(a, b) && areNeighbours(b, c) && areNeighbours(a, c))
          sphere.Faces.push_back({a, b, c});
      }
    }
  }
  for (std::array<int, 3>& face : sphere.Faces) {
    const glm::vec3& a = sphere.Points[face[0]];
    const glm::vec3 normal = glm::cross(sphere.Points[face[1]] - a, sphere.Points[face[2]] - a);
    // The triple loop finds corners in the order of their numbers, so about the winding nothing is
    // known. A normal that points to the centre is turned outwards by swapping two corners.
    if (glm::dot(normal, a) < 0) std::swap(face[1], face[2]);
  }
  return sphere;
}

Sphere Halve(Sphere sphere) {
  std::map<std::pair<int, int>, int> middles;
  const auto middleOf = [&](int a, int b) {
    // The smaller number comes first in the key, so both faces at an edge find the same middle. A
    // new middle gets the index that the push below fills.
    const auto [place, isNew] =
        middles.try_emplace(std::minmax(a, b), static_cast<int>(sphere.Points.size()));
    if (isNew) {
      sphere.Points.push_back(glm::normalize(sphere.Points[a] + sphere.Points[b]));
    }
    return place->second;
  };
  std::vector<std::array<int, 3>> faces;
  for (const auto& [a, b, c] : sphere.Faces) {
    const int ab = middleOf(a, b);
    const int bc = middleOf(b, c);
    const int ca = middleOf(c, a);
    // Three faces at the corners and one in the middle, wound as the old one was. The old points
    // keep their indices: 12 points and 20 faces become 42 and 80.
    faces.insert(faces.end(), {{a, ab, ca}, {b, bc, ab}, {c, ca, bc}, {ab, bc, ca}});
  }
  sphere.Faces = std::move(faces);
  return sphere;
}

// All lumps of one detail share a sphere.
const Sphere& SphereOf(int detail) {
  static std::vector<Sphere> spheres{Icosahedron()};
  while (static_cast<int>(spheres.size()) <= detail) spheres.push_back(Halve(spheres.back()));
  // The reference holds until a finer sphere is asked for, because the vector may then move its
  // contents.
  return spheres[detail];
}

}  // namespace

DESCRIBE_COMPONENT(Lump, Kind, Slot, Occlusion, Noise, Seed, Radii, Detail, Smooth, Top, Bottom);

bool Lump::AddSimplerTo(Mesh& mesh, float tolerance) const {
  // How far a face lies within a sphere of radius 1, for each detail.
  constexpr std::array<float, 3> Strays{0.2f, 0.042f, 0.012f};
  const float longest = std::max({Radii.x, Radii.y, Radii.z});
  // Such a small dot can go: half of it lies inside the thing that it belongs to.
  if (longest <= 2 * tolerance) return true;
  // Thin lumps count as smaller, because nobody sees that their tips are blunter.
  const float radius = std::sqrt(longest * std::min({Radii.x, Radii.y, Radii.z}));
  // With Radii of (1, 0.25, 1) the radius is 0.5. At a tolerance of 0.035, detail 0 strays 0.1 and
  // is too coarse, while detail 1 strays 0.021 and will do. If none will do, the result is 3, and
  // no permitted Detail is above that.
  const auto enough =
      std::find_if(Strays.begin(), Strays.end(), [&](float stray) { return stray * radius <= tolerance; });
  const int detail = static_cast<int>(enough - Strays.begin());
  // A faceted lump would look different with other faces.
  if (!Smooth || Detail <= detail) return false;
  Add(mesh, detail);
  return true;
}

void Lump::Add(Mesh& mesh, int detail) const {
  if (detail < 0 || detail > 3) throw std::runtime_error("a lump's detail is from 0 to 3");
  const Sphere& sphere = SphereOf(detail);
  const int top = mesh.AddColor(Top);
  const int bottom = Bottom.empty() ? top : mesh.AddColor(Bottom);
  const float seed = static_cast<float>(Seed);

  std::vector<MeshCorner> corners;
  for (const glm::vec3& point : sphere.Points) {
    // The noise depends only on the point and the seed, so faces that share a point move it alike
    // and no cracks open. Coarser spheres keep these points too, and so follow the same form.
    const float noise = SmoothNoise({1.9f * point.x + 7.3f * seed, 1.9f * point.z + 2.3f * point.y + seed});
    MeshCorner& corner = corners.emplace_back();
    corner.Position = point * Radii * (1 + Noise * (2 * noise - 1));
    // Dividing by Radii gives the normal of the stretched sphere; multiplying would tilt it the
    // wrong way. The dents are not counted.
    corner.Normal = glm::normalize(point / Radii);
    corner.Color = {bottom, top, 0.5f + 0.5f * point.y};
    // Fully open from a height of about 0.29 on the unit sphere; at the lowest point the share is
    // 0.1.
    corner.Openness = glm::mix(Occlusion, 1.0f, std::clamp(0.8f + 0.7f * point.y, 0.0f, 1.0f));
    corner.Kind = Kind;
  }

  if (Smooth) {
    std::vector<int> shared;
    for (const MeshCorner& corner : corners) shared.push_back(mesh.AddCorner(corner));
    for (const auto& [a, b, c] : sphere.Faces) {
      mesh.AddTriangle(shared[a], shared[b], shared[c], Slot);
    }
    return;
  }
  Random chance(static_cast<uint64_t>(Seed));
  for (const std::array<int, 3>& face : sphere.Faces) {
    std::array<MeshCorner, 3> facet;
    glm::vec3 middle(0);
    for (size_t i = 0; i < 3; ++i) {
      facet[i] = corners[face[i]];
      middle += sphere.Points[face[i]] / 3.0f;
    }
    const glm::vec3 normal = glm::normalize(
        glm::cross(facet[1].Position - facet[0].Position, facet[2].Position - facet[0].Position));
    // One height for the whole facet, mostly from where it lies and a little from where it faces:
    // an upright facet at the middle gets 0.5.
    const float height = std::clamp(0.5f + 0.55f * middle.y + 0.15f * normal.y, 0.0f, 1.0f);
    const Paint color = Vary({bottom, top, height}, chance);
    for (MeshCorner& corner : facet) corner.Color = color;
    mesh.AddFacet(facet[0], facet[1], facet[2], Slot);
  }
}

}  // namespace Engine
