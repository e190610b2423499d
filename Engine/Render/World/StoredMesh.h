#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "Engine/Render/World/TriangleStore.h"

namespace Engine {

class Mesh;
class ModelPieces;
class Palette;
struct ModelPiece;

// One slot of a mesh in the colours of one palette, ready to be drawn.
class StoredMesh {
 public:
  StoredMesh(const Mesh& mesh, size_t slot, const Palette& palette, TriangleStore& store);
  ~StoredMesh();
  StoredMesh(const StoredMesh&) = delete;
  StoredMesh& operator=(const StoredMesh&) = delete;

  // The middle of the box around the mesh, and how far that reaches along each axis.
  const glm::vec3& Center() const { return _center; }
  const glm::vec3& Reach() const { return _reach; }

  // `look` says everything about the pieces but their place. What is alive may go to a group of its own.
  void AddPieces(const glm::mat4& toWorld, ModelPiece look, ModelPieces& scenery, ModelPieces& living) const;

 private:
  struct Part {
    size_t FirstPiece = 0;
    size_t PieceCount = 0;
  };

  void Measure(const Mesh& mesh);
  Part Store(std::vector<TriangleStore::Corner> corners);

  TriangleStore& _store;
  Part _scenery, _living;
  glm::vec3 _center{0};
  glm::vec3 _reach{0};
  // Corners are stored within a cube from -1 to 1. This is the size that they get back.
  float _size = 1;
};

}  // namespace Engine
