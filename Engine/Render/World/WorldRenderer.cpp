/*
 * Draws the view of each camera in a fixed order of passes, which Draw lays down: shadow map,
 * solid models and outlines, sea, and then blended things in three rounds. DrawTextures and
 * DrawFrame only choose cameras and targets. The model batches, shapes and shadow map are shared
 * by all views and filled anew in each Draw, so their content belongs to the camera drawn last.
 */
#include "Engine/Render/World/WorldRenderer.h"

#include "Engine/Render/Effects/VisibleShapes.h"
#include "Engine/Render/Gpu/DrawState.h"
#include "Engine/Render/Models/HexTile.h"
#include "Engine/Render/Models/JoinedModels.h"
#include "Engine/Render/Models/Variation.h"
#include "Engine/Render/Palette.h"
#include "Engine/Render/RenderTexture.h"
#include "Engine/Render/World/Surroundings.h"
#include "Engine/Render/World/WorldLight.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

constexpr int NoiseTexelsPerUnit = 8;
// The texture spans NoiseCycle units. Noise() in LightForVertices divides by 64 to get from units
// to a share of the texture, so its scale depends on this size.
constexpr int NoiseSize = NoiseCycle * NoiseTexelsPerUnit;

std::vector<uint8_t> DrawNoise() {
  std::vector<uint8_t> noise;
  for (int y = 0; y < NoiseSize; ++y) {
    for (int x = 0; x < NoiseSize; ++x) {
      // Half a texel is added to sample at texel centres: the first lies at 0.0625 units, the
      // eighth at 0.9375.
      const float value = SmoothNoise((glm::vec2(x, y) + 0.5f) / static_cast<float>(NoiseTexelsPerUnit));
      noise.push_back(static_cast<uint8_t>(std::lround(value * 255)));
    }
  }
  return noise;
}

}  // namespace

WorldRenderer::WorldRenderer()
    : _noise({NoiseSize, NoiseSize}, PixelFormat::R8),
      _shadowMap({WorldLight::ShadowMapSize, WorldLight::ShadowMapSize}, {.Format = PixelFormat::Depth16}) {
  _noise.Write({0, 0}, _noise.Size(), DrawNoise().data());
  _noise.Repeat();
}

void WorldRenderer::DrawTextures(const std::shared_ptr<const Palette>& palette, double time) {
  HexTile::JoinAll();
  JoinedModels::JoinAll();
  for (const Camera* const camera : Camera::AllActive()) {
    const std::shared_ptr<RenderTexture>& texture = camera->GetTexture();
    if (!texture) continue;
    // The target is made at the first drawing and kept in the texture, so later frames reuse it.
    if (!texture->Drawn)
      texture->Drawn = std::make_shared<RenderTarget>(texture->Size, RenderTarget::Options{});
    Draw(*camera, *texture->Drawn, Color(0, 0, 0, 0), palette, time);
    texture->Drawn->Finish();
  }
}

void WorldRenderer::DrawFrame(const RenderTarget& frame, const std::shared_ptr<const Palette>& palette,
                              double time) {
  const Color background = palette->Mix("water");
  const Camera* const main = Camera::Main();
  // A main camera with a texture has its view drawn by DrawTextures, so here the frame only gets
  // the background.
  if (!main || !main->IsActive() || main->GetTexture()) {
    frame.Use();
    return RenderTarget::Clear(background);
  }
  const std::vector<ScreenEffects::Effect> effects = ScreenEffects::AllCurrent();
  // Without effects the view goes straight into the frame. Otherwise it goes into the target that
  // Begin returns, and End needs the same effects and frame to finish.
  if (effects.empty()) return Draw(*main, frame, background, palette, time);
  Draw(*main, _screenPass.Begin(effects, frame), background, palette, time);
  _screenPass.End(effects, frame, time);
}

void WorldRenderer::Draw(const Camera& camera, const RenderTarget& target, const Color& background,
                         const std::shared_ptr<const Palette>& palette, double time) {
  const WorldLight light(camera, *palette, time);
  _models.Collect(camera, light.ToClip, palette);
  DrawShadows(light);
  // DrawShadows has made the shadow map the current target, so the real one can only be taken into
  // use after it.
  target.Use();
  RenderTarget::Clear(background);
  DrawModels(light, *palette);
  const Surroundings* const surroundings = Surroundings::Current();
  if (surroundings && surroundings->HasSea() && camera.Sees(surroundings->Object().Layer())) {
    _water.Draw(camera, light, *palette, _noise, _shadowMap.GetTexture());
  }

  _shapes.Begin(camera, *palette);
  // Marks come in two rounds, so that fading models are blended over the first and lie beneath the
  // second.
  AddMarks(camera, true, _shapes);
  _shapes.Draw(light);
  DrawFadingModels(light);
  _shapes.Begin(camera, *palette);
  AddMarks(camera, false, _shapes);
  AddTrails(camera, _shapes);
  AddParticles(camera, _shapes);
  _shapes.Draw(light);
}

void WorldRenderer::DrawShadows(const WorldLight& light) {
  _shadowMap.Use();
  // Clearing comes before clipping, so that the border texels are cleared too.
  RenderTarget::Clear(Color());
  DrawState{.TestsDepth = true, .WritesDepth = true, .DepthOffset = {1.6f, 3}}.Apply();
  _shaders.Shadow.Use();
  // The sun's matrix takes the place of the camera's here, still in the -1 to 1 range and without
  // the conversion that Apply adds.
  _shaders.Shadow.Set("toClip", light.ToShadowMap);
  _shaders.Shadow.Set("time", light.Time);
  // The map's border stays in the light, and with it all that lies beyond the map.
  ClipTo({1, 1}, _shadowMap.Size() - 2);
  _models.Draw(ModelBatches::Group::Casting, _shaders.Shadow);
  // The passes that follow draw to other targets and must not inherit this rectangle.
  EndClip();
}

void WorldRenderer::DrawModels(const WorldLight& light, const Palette& palette) {
  DrawState{.TestsDepth = true, .WritesDepth = true, .HidesBackFaces = true}.Apply();
  _shaders.Solid.Use();
  light.Apply(_shaders.Solid, _noise, _shadowMap.GetTexture());
  _models.Draw(ModelBatches::Group::Scenery, _shaders.Solid);
  _models.Draw(ModelBatches::Group::Living, _shaders.Solid);

  // Living models are drawn a second time for their outlines, now with back faces shown. Scenery
  // gets none.
  DrawState{.TestsDepth = true, .WritesDepth = true}.Apply();
  _shaders.Outline.Use();
  light.Apply(_shaders.Outline, _noise, _shadowMap.GetTexture());
  _shaders.Outline.Set("ink", glm::vec4(palette.Mix("ink")));
  _models.Draw(ModelBatches::Group::Living, _shaders.Outline);
}

// First only their depth, so that what lies behind in the same model does not shine through.
void WorldRenderer::DrawFadingModels(const WorldLight& light) {
  if (_models.IsEmpty(ModelBatches::Group::Fading)) return;
  _shaders.Fading.Use();
  light.Apply(_shaders.Fading, _noise, _shadowMap.GetTexture());
  // Both passes use the same shader and batches, so their depths agree. The colour pass therefore
  // relies on a depth test that lets equal depths through.
  for (const bool isDepthOnly : {true, false}) {
    DrawState{.Blending = Blend::Alpha,
              .TestsDepth = true,
              .WritesDepth = isDepthOnly,
              .WritesColor = !isDepthOnly,
              .HidesBackFaces = true}
        .Apply();
    _models.Draw(ModelBatches::Group::Fading, _shaders.Fading);
  }
}

}  // namespace Engine
