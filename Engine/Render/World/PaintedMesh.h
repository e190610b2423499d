#pragma once

#include <array>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <string_view>

#include "Engine/Render/Gpu/Geometry.h"

namespace Engine {

class Mesh;
class Palette;

// What differs between two models of the same mesh and colours.
struct ModelInstance {
  // The rows of the matrix from the model to the world.
  std::array<glm::vec4, 3> Place;
  std::array<uint8_t, 4> Tint{};
  float Hue = 0;
  float Glow = 0;
  float Alpha = 1;
  float VisibleShare = 1;
};

// Begins the vertex shaders that draw models: what they take in, and
//
//   vec3 ToWorld(vec4 p)     a point or, with w 0, a direction of the model
//   vec3 NormalInWorld()
extern const std::string_view ModelInput;

// One slot of a mesh on the graphics card, in the colours of one palette.
class PaintedMesh {
 public:
  PaintedMesh(const Mesh& mesh, size_t slot, const Palette& palette);

  // A sphere around it.
  const glm::vec3& Center() const { return _center; }
  float Radius() const { return _radius; }
  bool HasLiving() const { return _firstLiving < _count; }

  enum class Part { All, Living };
  // The instances are `count` elements of the buffer, from `first` on.
  void Draw(Part part, const GpuBuffer& instances, size_t first, size_t count);

 private:
  GpuBuffer _vertices;
  GpuBuffer _indices{GpuBuffer::Use::Indices};
  Geometry _geometry;
  size_t _count = 0;
  size_t _firstLiving = 0;
  glm::vec3 _center{0};
  float _radius = 0;
};

}  // namespace Engine
