#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "Engine/Render/Gpu/Geometry.h"
#include "Engine/Render/Gpu/Shader.h"
#include "Engine/Render/World/ShoreMap.h"

namespace Engine {

class Camera;
class Palette;
struct WorldLight;

// The sea: shallows, foam and travelling rings around all land, streaks farther out. Where no land is near, a
// simpler shader does.
class Water {
 public:
  static constexpr float Level = -1.3f;

  Water();

  void Draw(const Camera& camera, const WorldLight& light, const Palette& palette, const Texture& noise,
            const Texture& shadowMap);

 private:
  void SpreadOverView(const Camera& camera);

  Shader _coast;
  Shader _openSea;
  ShoreMap _shores;
  GpuBuffer _points;
  GpuBuffer _triangles{GpuBuffer::Use::Indices};
  Geometry _geometry;
  size_t _coastCount = 0;
  size_t _openSeaCount = 0;
};

}  // namespace Engine
