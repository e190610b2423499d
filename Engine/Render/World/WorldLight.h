#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <string_view>

namespace Engine {

class Camera;
class Palette;
class Shader;
class Texture;

// The light of one frame, which everything in the world shares.
struct WorldLight {
  WorldLight(const Camera& camera, const Palette& palette, double time);

  // Towards the sun, which stands still.
  static const glm::vec3 ToSun;
  static constexpr int ShadowMapSize = 1024;

  glm::mat4 ToClip;
  glm::mat4 ToShadowMap;
  glm::vec3 Shade;
  glm::vec3 Sun;
  glm::vec3 Haze;
  glm::vec3 ViewDirection;
  // Where the middle of the screen meets the ground.
  glm::vec3 Center;
  float Time;

  // Tells the light to the shader in use.
  void Apply(const Shader& shader, const Texture& noise, const Texture& shadowMap) const;
};

// Sources that shaders of the world begin with. Colours are worked out at the corners, once as they are in
// the shade and once in the sun, so that a pixel only has to ask how much of each it gets.
//
//   float Noise(vec2 p)                     smooth, 0 to 1, one cell for each unit
//   float Sunlight(vec3 at)                 how much passes the clouds
//   vec3 Air(vec3 color, vec4 clip)         haze and the sun's glow, by the place on the screen
//   vec3 ShadowPlace(vec3 at, vec3 normal)  for the fragments' Shadow()
//
// They read the time, whose declaration comes before them.
constexpr std::string_view TimeForVertices = "uniform float time;\n";
extern const std::string_view LightForVertices;
//   float Shadow(vec3 place)                1 in the open, 0 in a shadow
extern const std::string_view LightForFragments;

}  // namespace Engine
