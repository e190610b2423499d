/*
 * Works out what one frame's shaders need from the camera, the palette and the clock, and hands it
 * to them. The constructor does all the calculation once, so that Apply can give several shaders
 * the same light by setting uniforms alone. The GLSL sources further down are the other half:
 * names declared there have to match those that Apply sets.
 */
#include "Engine/Render/World/WorldLight.h"

#include <glm/gtc/matrix_transform.hpp>

#include "Engine/Render/Gpu/Shader.h"
#include "Engine/Render/Gpu/Texture.h"
#include "Engine/Render/Palette.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

constexpr float ShadowMapWidth = 42;
// How far above and below the ground things may cast and take shadows.
constexpr float ShadowMapDepth = 40;
// The sun is brighter than a palette's brightest colour.
constexpr float SunStrength = 1.06f;
// After this many seconds all drifts in the shaders are back where they began, and the time never grows too
// large for a float.
constexpr double TimeCycle = 6400;

glm::vec3 GroundInMiddle(const Camera& camera) {
  const Ray ray = camera.RayThrough(camera.PixelSize() * 0.5f);
  // The ground is the plane y = 0, so from a height of 10 with Direction.y = -0.5 the ray meets it
  // after 20 units. A level or rising ray would divide by zero or meet it behind the camera, and a
  // nearly level one very far off; these take the point 20 units along instead.
  return ray.Direction.y < -0.05f ? ray.At(-ray.Origin.y / ray.Direction.y) : ray.At(20);
}

// The map moves in whole texels, or the edges of shadows would crawl.
glm::mat4 PlaceShadowMap(const glm::vec3& center) {
  const glm::mat4 turn = glm::lookAtLH(WorldLight::ToSun, glm::vec3(0), glm::vec3(0, 1, 0));
  constexpr float Texel = ShadowMapWidth / WorldLight::ShadowMapSize;
  // Rounding is done in the sun's axes, since those are the map's own. A texel is 42 / 1024, about
  // 0.041 units, so a centre at 1.0 becomes 24 texels, about 0.984.
  const glm::vec3 seen = glm::floor(glm::vec3(turn * glm::vec4(center, 1)) / Texel) * Texel;
  constexpr float Half = ShadowMapWidth / 2;
  return glm::orthoLH_NO(seen.x - Half, seen.x + Half, seen.y - Half, seen.y + Half, seen.z - ShadowMapDepth,
                         seen.z + ShadowMapDepth) *
         turn;
}

}  // namespace

const glm::vec3 WorldLight::ToSun = glm::normalize(glm::vec3(-0.35f, 0.83f, -0.45f));

WorldLight::WorldLight(const Camera& camera, const Palette& palette, double time)
    : ToClip(camera.ProjectionMatrix() * camera.ViewMatrix()),
      Shade(palette.Mix("shade")),
      Sun(glm::vec3(palette.Mix("sun")) * SunStrength),
      Haze(palette.Mix("haze")),
      ViewDirection(camera.Object().GetTransform().Forward()),
      Center(GroundInMiddle(camera)),
      Time(static_cast<float>(std::fmod(time, TimeCycle))) {
  // Set here and not in the initialiser list, because members are initialised in the order of
  // declaration and Center is declared after ToShadowMap.
  ToShadowMap = PlaceShadowMap(Center);
}

void WorldLight::Apply(const Shader& shader, const Texture& noise, const Texture& shadowMap) const {
  // From -1..1 to the 0..1 of a texture.
  const glm::mat4 toTexture =
      glm::translate(glm::mat4(1), glm::vec3(0.5f)) * glm::scale(glm::mat4(1), glm::vec3(0.5f));
  noise.Bind(0);
  shadowMap.Bind(1);
  shader.Set("noiseMap", 0);
  shader.Set("shadowMap", 1);
  shader.Set("toClip", ToClip);
  // Only lookups need the 0 to 1 range, depth included. Drawing into the map uses ToShadowMap as
  // it is.
  shader.Set("toShadowMap", toTexture * ToShadowMap);
  shader.Set("toSun", ToSun);
  shader.Set("shade", Shade);
  shader.Set("sun", Sun);
  shader.Set("haze", Haze);
  shader.Set("viewDirection", ViewDirection);
  shader.Set("time", Time);
}

// Clouds drift by 0.04 a second, 256 over the 6400 seconds of TimeCycle, which is four whole
// repeats of the noise in Noise(), so there is no jump when the time wraps.
const std::string_view LightForVertices = R"(
uniform mat4 toClip;
uniform mat4 toShadowMap;
uniform vec3 toSun;
uniform vec3 shade;
uniform vec3 sun;
uniform vec3 haze;
uniform sampler2D noiseMap;

float Noise(vec2 p) { return textureLod(noiseMap, p / 64.0, 0.0).r; }

float Sunlight(vec3 at) {
  return 0.78 + 0.22 * smoothstep(0.22, 0.46, Noise(vec2(0.12 * at.x + 0.04 * time, 0.12 * at.z)));
}

vec3 Air(vec3 color, vec4 clip) {
  // Large surfaces reach far out of the picture, and must not bring extremes in.
  float u = clamp(clip.x / clip.w * 0.5, -0.55, 0.55);
  float v = clamp(clip.y / clip.w * 0.5 + 0.5, -0.1, 1.1);
  color = mix(color, haze, 0.24 * smoothstep(0.72, 1.05, v));
  float glow = max(0.0, 1.0 - length(vec2(u + 0.55, 1.5 * (v - 1.02))));
  color *= 1.0 + vec3(0.22, 0.15, 0.05) * glow * glow;
  return color * (1.0 - 0.1 * (1.0 - smoothstep(0.0, 0.25, v)) - 0.22 * u * u);
}

vec3 ShadowPlace(vec3 at, vec3 normal) {
  return (toShadowMap * vec4(at + 0.07 * normal, 1.0)).xyz - vec3(0.0, 0.0, 0.0006);
}
)";

// Texel repeats the 1024 of WorldLight::ShadowMapSize by hand, so both must change together.
const std::string_view LightForFragments = R"(
uniform sampler2DShadow shadowMap;

const float Texel = 0.75 / 1024.0;

// 1 in the open, 0 in the shadow.
mediump float Shadow(vec3 place) {
  return 0.25 * (texture(shadowMap, place + vec3(Texel, Texel, 0.0)) +
                 texture(shadowMap, place + vec3(-Texel, Texel, 0.0)) +
                 texture(shadowMap, place + vec3(Texel, -Texel, 0.0)) +
                 texture(shadowMap, place + vec3(-Texel, -Texel, 0.0)));
}
)";

}  // namespace Engine
