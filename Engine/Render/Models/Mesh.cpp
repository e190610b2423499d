/*
 * Gathers corners, colour names and, for each slot, triples of corner indices, and merges whole
 * meshes into one another by copying corners and shifting the indices that refer to them. Finished
 * meshes go through a process-wide register that hands back an equal one while somebody still
 * holds it.
 */
#include "Engine/Render/Models/Mesh.h"

#include <glm/gtc/matrix_inverse.hpp>
#include <unordered_map>

#include <algorithm>

namespace Engine {

int Mesh::AddColor(std::string_view color) {
  const auto found = std::find(_colors.begin(), _colors.end(), color);
  if (found != _colors.end()) return static_cast<int>(found - _colors.begin());
  _colors.emplace_back(color);
  return static_cast<int>(_colors.size()) - 1;
}

int Mesh::AddCorner(const MeshCorner& corner) {
  _corners.push_back(corner);
  return static_cast<int>(_corners.size()) - 1;
}

void Mesh::AddTriangle(int a, int b, int c, int slot) {
  if (_slots.size() <= static_cast<size_t>(slot)) _slots.resize(static_cast<size_t>(slot) + 1);
  _slots[slot].insert(_slots[slot].end(), {a, b, c});
}

void Mesh::AddFacet(MeshCorner a, MeshCorner b, MeshCorner c, int slot) {
  const glm::vec3 across = glm::cross(b.Position - a.Position, c.Position - a.Position);
  const float size = glm::length(across);
  if (size < 1e-7f) return;  // Two corners coincide, as at the tip of a cone.
  a.Normal = b.Normal = c.Normal = across / size;
  AddTriangle(AddCorner(a), AddCorner(b), AddCorner(c), slot);
}

void Mesh::Add(const Mesh& other, const glm::mat4& place) {
  const int firstCorner = static_cast<int>(_corners.size());
  // The inverse transpose keeps normals upright on their faces when the scale is uneven, where the
  // plain matrix would tilt them.
  const glm::mat3 turn = glm::inverseTranspose(glm::mat3(place));
  const bool isMirrored = glm::determinant(glm::mat3(place)) < 0;
  std::vector<int> colors;
  for (const std::string& color : other._colors) colors.push_back(AddColor(color));

  for (MeshCorner corner : other._corners) {
    corner.Position = glm::vec3(place * glm::vec4(corner.Position, 1));
    corner.Normal = glm::normalize(turn * corner.Normal);
    corner.Color.From = colors[corner.Color.From];
    corner.Color.To = colors[corner.Color.To];
    _corners.push_back(corner);
  }
  for (size_t slot = 0; slot < other._slots.size(); ++slot) {
    const std::vector<int>& triangles = other._slots[slot];
    for (size_t i = 0; i < triangles.size(); i += 3) {
      // With 10 corners there before, triangle 0, 1, 2 becomes 10, 11, 12; a mirrored one becomes
      // 10, 12, 11, as mirroring reverses the winding that tells outside from inside.
      const int b = firstCorner + triangles[i + 1];
      const int c = firstCorner + triangles[i + 2];
      AddTriangle(firstCorner + triangles[i], isMirrored ? c : b, isMirrored ? b : c, static_cast<int>(slot));
    }
  }
}

bool Mesh::LooksLike(const Mesh& other) const {
  return _corners == other._corners && _colors == other._colors && _slots == other._slots;
}

std::shared_ptr<Mesh> Mesh::Share(std::shared_ptr<Mesh> mesh) {
  // Keyed by corner count, so that only meshes of equal size are compared in full. Weak pointers
  // keep the register from holding meshes alive; dead entries are dropped as the search passes
  // them.
  static std::unordered_multimap<size_t, std::weak_ptr<Mesh>> all;
  const size_t size = mesh->_corners.size();
  for (auto [place, end] = all.equal_range(size); place != end;) {
    const std::shared_ptr<Mesh> other = place->second.lock();
    if (other && other->LooksLike(*mesh)) return other;
    place = other ? std::next(place) : all.erase(place);
  }
  all.emplace(size, mesh);
  return mesh;
}

}  // namespace Engine
