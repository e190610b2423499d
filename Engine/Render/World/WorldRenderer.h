#pragma once

#include <memory>

#include "Engine/Render/Gpu/RenderTarget.h"
#include "Engine/Render/World/ModelBatches.h"
#include "Engine/Render/World/ModelShaders.h"
#include "Engine/Render/World/Water.h"

namespace Engine {

class Camera;
class Palette;

// Draws what a camera sees: shadow map, models, outlines, water, then all that is blended.
class WorldRenderer {
 public:
  // Needs a graphics context.
  WorldRenderer();

  // `time` in seconds moves clouds and water.
  void Draw(const Camera& camera, const RenderTarget& target, std::shared_ptr<const Palette> palette,
            double time);

 private:
  void DrawShadows(const WorldLight& light);
  void DrawModels(const WorldLight& light, const Palette& palette);

  ModelShaders _shaders;
  ModelBatches _models;
  Water _water;
  Texture _noise;
  RenderTarget _shadowMap;
};

}  // namespace Engine
