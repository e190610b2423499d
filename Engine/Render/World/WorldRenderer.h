#pragma once

#include <memory>

#include "Engine/Render/Effects/BlendedShapes.h"
#include "Engine/Render/Gpu/RenderTarget.h"
#include "Engine/Render/World/ModelBatches.h"
#include "Engine/Render/World/ModelShaders.h"
#include "Engine/Render/World/ScreenPass.h"
#include "Engine/Render/World/Water.h"

namespace Engine {

class Camera;
class Palette;

// Draws what cameras see: shadow map, models, outlines, sea, then all that is blended.
class WorldRenderer {
 public:
  // Needs a graphics context.
  WorldRenderer();

  // Draws the views of all cameras that have a texture. Comes first in each frame. `time` in seconds moves
  // clouds and water.
  void DrawTextures(const std::shared_ptr<const Palette>& palette, double time);
  // Draws the view of the main camera, before anything else that the frame shows.
  void DrawFrame(const RenderTarget& frame, const std::shared_ptr<const Palette>& palette, double time);

 private:
  // The target stays in use.
  void Draw(const Camera& camera, const RenderTarget& target, const Color& background,
            const std::shared_ptr<const Palette>& palette, double time);
  void DrawShadows(const WorldLight& light);
  void DrawModels(const WorldLight& light, const Palette& palette);
  void DrawFadingModels(const WorldLight& light);

  ModelShaders _shaders;
  ModelBatches _models;
  Water _water;
  BlendedShapes _shapes;
  Texture _noise;
  RenderTarget _shadowMap;
  ScreenPass _screenPass;
};

}  // namespace Engine
