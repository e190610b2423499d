#pragma once

#include <vector>

#include "Engine/Render/Gpu/Texture.h"
#include "Engine/Render/World/Shore.h"

namespace Engine {

// How far each point of the sea is from the nearest land, for the part of the world around the view. It is
// drawn anew only when the view has moved far, and around land that has changed.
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
  // Texels, the last ones excluded.
  struct Part {
    glm::ivec2 From{Size}, To{0};

    bool IsEmpty() const { return From.x >= To.x || From.y >= To.y; }
    void Add(const Part& other);
  };
  // The part of the map in which a shore makes a difference.
  Part FindPart(const Shore::Line& shore) const;
  Part FindChange(const std::vector<Shore::Line>& oldShores) const;
  void Draw(const Part& part);

  glm::vec2 _center{0};
  // The shores as they were last drawn.
  std::vector<Shore::Line> _shores;
  std::vector<float> _distances;
  Texture _texture{{Size, Size}, PixelFormat::R16F};
};

}  // namespace Engine
