/*
 * Puts together the programs that draw model pieces as shadows, solid, fading and as outlines. The
 * vertex shaders are joined from shared texts whose order matters, since each uses what those
 * before it declare, and main comes last. Every main calls ReadCorner first, because the other
 * functions read the globals it fills. All take their position from PlaceInWorld, so shadows and
 * outlines bend with the leaves they belong to.
 */
#include "Engine/Render/World/ModelShaders.h"

#include "Engine/Render/World/ModelPieces.h"
#include "Engine/Render/World/WorldLight.h"

namespace Engine {
namespace {

// The waves depend on the place in the world, so leaves of different models that stand together
// move together. At height 0 nothing moves, and above 2.5 the sway grows no further. The gust
// varies between 0.2 and 1.
constexpr std::string_view Wind = R"(
const uint Living = 1u;
const uint Glowing = 2u;
const uint Crystal = 3u;
const uint Leaves = 4u;

// Gusts wander over the land, and what stands higher gives way more. The wind's time runs so much faster that all
// waves are back where they began when the world's time begins anew (WorldLight.cpp).
vec3 PlaceInWorld() {
  vec3 at = ToWorld(vec4(cornerPosition, 1.0));
  if (surface != Leaves) return at;
  float now = 1.0013827 * time;
  float gust = 0.6 + 0.4 * sin(0.21 * at.x + 0.13 * at.z - 0.7 * now);
  float sway = sin(1.9 * now - 0.8 * at.x - 0.5 * at.z) + 0.4 * sin(4.3 * now + 2.1 * at.z + at.y);
  at.xz += 0.035 * clamp(at.y, 0.0, 2.5) * gust * sway * vec2(1.0, 0.4);
  return at;
}
)";

constexpr std::string_view ShadowVertex = R"(
uniform mat4 toClip;
void main() {
  ReadCorner();
  gl_Position = toClip * vec4(PlaceInWorld(), 1.0);
})";

constexpr std::string_view SolidVertex = R"(
uniform vec3 viewDirection;
out vec3 inShade;
out vec3 inSun;
out vec3 shadowPlace;
#ifdef FADING
out vec3 inside;
out vec2 presence;
#endif

const vec3 Rim = vec3(0.34, 0.28, 0.16);
const vec3 Wet = vec3(0.62, 0.8, 0.86);

void main() {
  ReadCorner();
  vec3 at = PlaceInWorld();
  vec3 normal = NormalInWorld();
  gl_Position = toClip * vec4(at, 1.0);
  shadowPlace = ShadowPlace(at, normal);

  vec3 color = cornerColor * (1.0 + look.x * vec3(0.05, 0.03, -0.06));
  color = mix(color, tint.rgb, tint.a);
  vec3 open = mix(0.92 * shade, vec3(1.0), openness);
  float towardsSun = dot(normal, toSun);
  inShade = color * open * shade * (1.0 + 0.1 * normal.y);
  inSun = mix(inShade, color * open * sun, Sunlight(at) * smoothstep(-0.3, 0.78, towardsSun));

  if (surface == Living) {
    vec3 rim = Rim * smoothstep(0.45, 0.95, 1.0 - abs(dot(normal, viewDirection))) *
               smoothstep(-0.1, 0.7, normal.y + 0.4 * towardsSun);
    inShade += rim;
    inSun += rim;
  }
  float glow = max(look.y, surface == Crystal ? 0.5 : surface == Glowing ? 1.0 : 0.0);
  vec3 shining = color * (surface == Crystal ? 1.12 : 1.08);
  vec3 wet = mix(Wet, vec3(1.0), smoothstep(-1.35, -1.0, at.y));
  inShade = Air(mix(inShade, shining, glow) * wet, gl_Position);
  inSun = Air(mix(inSun, shining, glow) * wet, gl_Position);
#ifdef FADING
  inside = at;
  presence = look.zw;
#endif
})";

constexpr std::string_view SolidFragment = R"(
in mediump vec3 inShade;
in mediump vec3 inSun;
in vec3 shadowPlace;
out mediump vec4 color;
void main() { color = vec4(mix(inShade, inSun, Shadow(shadowPlace)), 1.0); })";

// A grain from the noise decides when each spot vanishes. With a visible share of 0.5, a grain of
// 0.4 leaves 0.15 and is painted as usual, 0.5 leaves 0.05 and is partly ember, and 0.6 leaves
// -0.05 and is discarded. At a share of 1 both steps are skipped, so a model that is merely
// transparent gets no holes. Height goes into both coordinates of the noise, so upright walls do
// not show mere streaks.
constexpr std::string_view FadingFragment = R"(
uniform sampler2D noiseMap;
in mediump vec3 inShade;
in mediump vec3 inSun;
in vec3 shadowPlace;
in vec3 inside;
in mediump vec2 presence;
out mediump vec4 color;

const vec3 Ember = vec3(1.0, 0.9, 0.62);

void main() {
  vec2 p = vec2(inside.x - 0.6 * inside.y, inside.z + 0.8 * inside.y);
  mediump float grain = 0.7 * texture(noiseMap, p * (2.2 / 64.0)).r + 0.3 * texture(noiseMap, p * (5.9 / 64.0)).r;
  mediump float left = presence.y * 1.1 - grain;
  if (presence.y < 1.0 && left < 0.0) discard;
  mediump vec3 solid = mix(inShade, inSun, Shadow(shadowPlace));
  mediump float ember = presence.y < 1.0 ? 1.0 - smoothstep(0.0, 0.09, left) : 0.0;
  color = vec4(mix(solid, Ember, ember), presence.x);
})";

// An outline is its model, widened across the view but never towards the viewer, and a little farther away.
constexpr std::string_view OutlineVertex = R"(
uniform mat4 toClip;
uniform vec3 viewDirection;
void main() {
  ReadCorner();
  vec3 normal = NormalInWorld();
  vec3 across = normal - dot(normal, viewDirection) * viewDirection;
  across /= max(length(across), 0.35);
  vec3 at = PlaceInWorld() + 0.05 * across + 0.3 * viewDirection;
  gl_Position = toClip * vec4(at, 1.0);
})";

// Shadows need only depth, so no colour is written.
constexpr std::string_view NoFragment = "void main() {}";
constexpr std::string_view InkFragment = R"(
uniform vec4 ink;
out vec4 color;
void main() { color = ink; })";

}  // namespace

// The define must come before SolidVertex, which passes on the place and presence only when it is
// set. FadingFragment reads both, while SolidFragment does without them.
ModelShaders::ModelShaders()
    : Shadow("shadows", {ModelInput, TimeForVertices, Wind, ShadowVertex}, NoFragment),
      Solid("models", {ModelInput, TimeForVertices, Wind, LightForVertices, SolidVertex},
            {LightForFragments, SolidFragment}),
      Fading("fading models",
             {"#define FADING\n", ModelInput, TimeForVertices, Wind, LightForVertices, SolidVertex},
             {LightForFragments, FadingFragment}),
      Outline("outlines", {ModelInput, TimeForVertices, Wind, OutlineVertex}, InkFragment) {}

}  // namespace Engine
