#pragma once

#include <array>
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string_view>
#include <vector>

#include "Engine/Render/Gpu/Geometry.h"

namespace Engine {

class Shader;
class TriangleStore;

// A piece of a model that is to be drawn.
struct ModelPiece {
  // The rows of the matrix from the stored mesh to the world.
  std::array<glm::vec4, 3> Place;
  std::array<uint8_t, 4> Tint{};
  float Hue = 0;
  float Glow = 0;
  float Alpha = 1;
  float VisibleShare = 1;
  // Where the store has its corners.
  glm::vec2 Start{0};
};

// Begins the vertex shaders that draw models: what they take in, and
//
//   void ReadCorner()        comes first: it fills what is declared above it
//   vec3 ToWorld(vec4 p)     a point or, with w 0, a direction of the model
//   vec3 NormalInWorld()
extern const std::string_view ModelInput;

// Pieces of any models, drawn in one call.
class ModelPieces {
 public:
  ModelPieces();

  void Clear() { _pieces.clear(); }
  bool IsEmpty() const { return _pieces.empty(); }
  void Add(const ModelPiece& piece) { _pieces.push_back(piece); }
  // To be called once all pieces are there.
  void Upload() { _buffer.Write(_pieces, true); }
  // With a shader that begins with ModelInput as the current program.
  void Draw(const Shader& shader, const TriangleStore& store) const;

 private:
  std::vector<ModelPiece> _pieces;
  GpuBuffer _buffer;
  Geometry _geometry;
};

}  // namespace Engine
