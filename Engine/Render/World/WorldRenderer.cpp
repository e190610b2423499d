#include "Engine/Render/World/WorldRenderer.h"

#include "Engine/Render/Gpu/DrawState.h"
#include "Engine/Render/Models/Variation.h"
#include "Engine/Render/Palette.h"
#include "Engine/Render/World/WorldLight.h"
#include "Engine/Scene/Camera.h"

namespace Engine {
namespace {

constexpr int NoiseTexelsPerUnit = 8;
constexpr int NoiseSize = NoiseCycle * NoiseTexelsPerUnit;

std::vector<uint8_t> DrawNoise() {
  std::vector<uint8_t> noise;
  for (int y = 0; y < NoiseSize; ++y) {
    for (int x = 0; x < NoiseSize; ++x) {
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

void WorldRenderer::Draw(const Camera& camera, const RenderTarget& target,
                         std::shared_ptr<const Palette> palette, double time) {
  const WorldLight light(camera, *palette, time);
  _models.Collect(camera, light.ToClip, palette);
  DrawShadows(light);
  target.Use();
  DrawModels(light, *palette);
  _water.Draw(camera, light, *palette, _noise, _shadowMap.GetTexture());
}

void WorldRenderer::DrawShadows(const WorldLight& light) {
  _shadowMap.Use();
  RenderTarget::Clear(Color());
  DrawState{.TestsDepth = true, .WritesDepth = true, .DepthOffset = {1.6f, 3}}.Apply();
  _shaders.Shadow.Use();
  _shaders.Shadow.Set("toClip", light.ToShadowMap);
  _models.Draw(ModelBatches::Group::Casting);
}

void WorldRenderer::DrawModels(const WorldLight& light, const Palette& palette) {
  DrawState{.TestsDepth = true, .WritesDepth = true, .HidesBackFaces = true}.Apply();
  _shaders.Solid.Use();
  light.Apply(_shaders.Solid, _noise, _shadowMap.GetTexture());
  _models.Draw(ModelBatches::Group::Solid);

  DrawState{.TestsDepth = true, .WritesDepth = true}.Apply();
  _shaders.Outline.Use();
  light.Apply(_shaders.Outline, _noise, _shadowMap.GetTexture());
  _shaders.Outline.Set("ink", glm::vec4(palette.Mix("ink")));
  _models.Draw(ModelBatches::Group::Solid, PaintedMesh::Part::Living);
}

}  // namespace Engine
