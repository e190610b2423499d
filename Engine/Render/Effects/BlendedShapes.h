#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "Engine/Core/Color.h"
#include "Engine/Render/Gpu/Geometry.h"
#include "Engine/Render/Gpu/Shader.h"

namespace Engine {

class Camera;
class Palette;
struct WorldLight;

// Collects flat shapes that lie or stand in the world and let it shine through, and draws them in the order
// in which they came.
class BlendedShapes {
 public:
  // What is filled of a square whose corners are at -1 and 1.
  enum class Form { Whole, Shade, Dot, Puff, Sparkle, Chip, Ring, Star };

  BlendedShapes();

  void Begin(const Camera& camera, const Palette& palette);
  const Palette& Colors() const { return *_palette; }
  // From 1 for what looks towards the camera to 0 for what looks to the left or right.
  float Facing(const glm::vec3& normal) const;

  // Corners go around; each has a colour of its own.
  void AddQuad(const std::array<glm::vec3, 4>& corners, const std::array<Color, 4>& colors,
               Form form = Form::Whole);
  void AddQuad(const std::array<glm::vec3, 4>& corners, const Color& color, Form form = Form::Whole) {
    AddQuad(corners, {color, color, color, color}, form);
  }
  // Lies on the ground around `center`.
  void AddFlat(const glm::vec3& center, float radius, const Color& color, Form form);
  // Faces the camera. The angle is in radians about the line of sight.
  void AddSprite(const glm::vec3& center, float radius, float angle, const Color& color, Form form);

  // Draws what has come since Begin.
  void Draw(const WorldLight& light);

 private:
  struct Vertex {
    glm::vec3 Position;
    std::array<uint8_t, 4> Color;
    glm::vec2 At;
    float Form;
  };

  const Palette* _palette = nullptr;
  glm::vec3 _right{1, 0, 0};
  glm::vec3 _up{0, 1, 0};
  std::vector<Vertex> _vertices;
  std::vector<int> _triangles;
  Shader _shader;
  GpuBuffer _vertexBuffer;
  GpuBuffer _triangleBuffer{GpuBuffer::Use::Indices};
  Geometry _geometry;
};

}  // namespace Engine
