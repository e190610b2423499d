#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "Engine/Render/Gpu/Texture.h"

namespace Engine {

// How far each point of the sea is from the nearest land, for the part of the world around the view. It is
// drawn anew only when land has changed or the view has moved far.
class ShoreMap {
 public:
  static constexpr int Size = 256;
  static constexpr float Width = 64;
  // Land that is farther away makes no difference to the water.
  static constexpr float FarthestDistance = 5;

  void Update(const glm::vec2& viewCenter);

  float DistanceAt(const glm::vec2& point) const;
  const Texture& GetTexture() const { return _texture; }
  // The corner with the least coordinates.
  glm::vec2 Corner() const { return _center - Width / 2; }

 private:
  void Draw();

  glm::vec2 _center{0};
  // Middle and size of each shore as last drawn.
  std::vector<glm::vec3> _shores;
  std::vector<float> _distances;
  Texture _texture{{Size, Size}, PixelFormat::R16F};
};

}  // namespace Engine
