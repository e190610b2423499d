/*
 * Draws the sea as a grid of cells that is laid over the camera's view anew for each draw. Draw
 * brings the shore map up to date, then SpreadOverView casts the grid onto the water and sorts its
 * cells by their distance from land into coast and open sea, leaving out those well inside land.
 * Both groups share one index buffer, coast first, and each has its own shader. The one for the
 * open sea does without the shore map, the rings of foam and the shadows.
 */
#include "Engine/Render/World/Water.h"

#include "Engine/Render/Palette.h"
#include "Engine/Render/World/WorldLight.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

// The height of -1.3 has to agree with Water::Level, where MeetSea finds the points. Air is
// evaluated for black and for white, which is enough if it is linear in the colour: with 0.1 for
// black and 0.8 for white, a colour of 0.5 becomes 0.5 * 0.7 + 0.1 = 0.45.
constexpr std::string_view Vertex = R"(
layout(location = 0) in vec2 place;
uniform vec3 viewRight;
uniform vec3 viewUp;
uniform vec3 shoreMapPlace;
out vec2 at;
out vec2 onScreen;
out vec2 onShoreMap;
out vec3 shadowPlace;
out float sunlight;
// What the air makes of a colour: color * airShare + airLight.
out vec3 airShare;
out vec3 airLight;

void main() {
  vec3 world = vec3(place.x, -1.3, place.y);
  gl_Position = toClip * vec4(world, 1.0);
  at = place;
  onScreen = vec2(dot(world, viewRight), dot(world, viewUp));
  onShoreMap = (place - shoreMapPlace.xy) / shoreMapPlace.z;
  shadowPlace = ShadowPlace(world, vec3(0.0, 1.0, 0.0));
  sunlight = Sunlight(world);
  airLight = Air(vec3(0.0), gl_Position);
  airShare = Air(vec3(1.0), gl_Position) - airLight;
})";

// Has no main, because it goes before either of the two fragment sources below. Streaks samples
// the noise almost five times as densely along the screen's height as along its width, which draws
// the spots out into long streaks. Shaded leaves fully lit water as it is and keeps a quarter of
// its own colour without light.
constexpr std::string_view Sea = R"(
uniform sampler2D noiseMap;
uniform float time;
uniform vec3 shade;
uniform mediump vec3 shoreColor;
uniform mediump vec3 middleColor;
uniform mediump vec3 deepColor;
uniform mediump vec3 foamColor;
in vec2 at;
in vec2 onScreen;
in vec2 onShoreMap;
in vec3 shadowPlace;
in mediump float sunlight;
in mediump vec3 airShare;
in mediump vec3 airLight;
out mediump vec4 color;

mediump float Noise(vec2 p) { return texture(noiseMap, p / 64.0).r; }

// Long streaks of light, and dark ones between them.
mediump vec3 Streaks(mediump vec3 water, mediump float strength) {
  mediump float g = 0.65 * Noise(vec2(0.55 * onScreen.x + 0.15 * time, 2.6 * onScreen.y - 0.12 * time)) +
            0.35 * Noise(vec2(1.1 * onScreen.x - 0.2 * time, 5.2 * onScreen.y));
  mediump vec3 light = mix(shoreColor, foamColor, 0.35);
  water = mix(water, light, 0.55 * strength * smoothstep(0.735, 0.755, g));
  return water * mix(0.95, 1.0, smoothstep(0.33, 0.36, g));
}

mediump vec3 Shaded(mediump vec3 water, mediump float light) {
  return water * mix(1.12 * shade, vec3(1.0), 0.25 + 0.75 * light);
}
)";

// Matches what the coast shader gives at the farthest distance of 5, apart from shadows, so no
// seam shows. There even the most ragged distance is 5 - 0.17 = 4.83, beyond the 4.6 where the
// deep colour is complete, and the rings end long before.
constexpr std::string_view OpenSeaFragment = R"(
void main() {
  mediump vec3 water = Shaded(Streaks(deepColor, 1.0), sunlight);
  color = vec4(water * airShare + airLight, 1.0);
})";

// Two rings run half a cycle apart, each for 1 / 0.22, or about 4.5 seconds. At an age of 0.5 a
// ring is 0.3 + 0.575 = 0.875 from the edge with a strength of 0.425. It has faded to nothing when
// its age jumps back to 0.
constexpr std::string_view CoastFragment = R"(
// Distances go beyond what a sampler must hold by default.
uniform highp sampler2D shoreMap;

// A ring of foam that travels outwards and fades.
float Ring(float distance, float age) {
  float halfWidth = 0.07 * (1.0 - 0.6 * age);
  float away = abs(distance - 0.3 - 1.15 * age);
  return (1.0 - smoothstep(halfWidth - 0.0175, halfWidth + 0.0175, away)) * 0.85 * (1.0 - age);
}

void main() {
  float distance = texture(shoreMap, onShoreMap).r;
  float ragged = distance + 0.34 * (Noise(1.3 * at + 0.35 * time) - 0.5);
  mediump vec3 water = mix(shoreColor, middleColor, smoothstep(0.25, 1.5, ragged));
  water = mix(water, deepColor, smoothstep(1.4, 4.6, ragged));
  water = Streaks(water, smoothstep(0.8, 2.0, distance));
  water = Shaded(water, Shadow(shadowPlace) * sunlight);

  float age = fract(0.22 * time);
  float rings = max(Ring(ragged, age), Ring(ragged, fract(age + 0.5))) * smoothstep(0.34, 0.46, Noise(0.9 * at));
  water = mix(water, foamColor, max(rings, 1.0 - smoothstep(0.2, 0.25, ragged)));
  color = vec4(water * airShare + airLight, 1.0);
})";

// The sea is drawn in cells of about half a unit.
constexpr glm::ivec2 Cells{24, 42};

// Gives where a ray reaches the water, as x and z. From 10 above it, a direction with y -0.5 has a
// way of 20. Rays that rise or run almost level take the farthest way instead, which also avoids
// dividing by nearly zero.
glm::vec2 MeetSea(const Ray& ray, float farthest) {
  // A view to the horizon ends in the haze.
  const float way = ray.Direction.y < -0.01f ? (Water::Level - ray.Origin.y) / ray.Direction.y : farthest;
  const glm::vec3 point = ray.At(std::min(way, farthest));
  return {point.x, point.z};
}

// The corners of all cells. Three corners of the view tell where the others are.
std::vector<glm::vec2> FindSeenSea(const Camera& camera) {
  const Transform& transform = camera.Object().GetTransform();
  const glm::vec3 eye = transform.Position(), forward = transform.Forward();
  const glm::vec3 corner = camera.ToWorld({0, 0, 1});
  const glm::vec3 right = camera.ToWorld({camera.PixelSize().x, 0, 1}) - corner;
  const glm::vec3 up = camera.ToWorld({0, camera.PixelSize().y, 1}) - corner;
  std::vector<glm::vec2> points;
  points.reserve((Cells.x + 1) * (Cells.y + 1));
  // Both loops include the last number, as a grid has one more point than cells each way: 25 by 43
  // points.
  for (int y = 0; y <= Cells.y; ++y) {
    for (int x = 0; x <= Cells.x; ++x) {
      const glm::vec2 share = glm::vec2(x, y) / glm::vec2(Cells);
      const glm::vec3 start = corner + share.x * right + share.y * up;
      // In perspective the rays spread from the eye through the grid, while an orthographic view
      // sends them all forward.
      points.push_back(
          MeetSea({start, camera.IsOrthographic ? forward : glm::normalize(start - eye)}, camera.Far));
    }
  }
  return points;
}

}  // namespace

Water::Water()
    : _coast("coast", {TimeForVertices, LightForVertices, Vertex}, {LightForFragments, Sea, CoastFragment}),
      _openSea("open sea", {TimeForVertices, LightForVertices, Vertex}, {Sea, OpenSeaFragment}) {
  // The buffers are tied to the geometry once. SpreadOverView later writes new contents into the
  // same ones.
  _geometry.SetVertices(_points, {sizeof(glm::vec2), {{0, 2, 0}}});
  _geometry.SetIndices(_triangles);
}

void Water::SpreadOverView(const Camera& camera) {
  const std::vector<glm::vec2> points = FindSeenSea(camera);
  std::vector<float> distances;
  distances.reserve(points.size());
  for (const glm::vec2& point : points) distances.push_back(_shores.DistanceAt(point));

  // All cells may fall into one group, so both lists get room for 6 * 24 * 42 = 6048 indices.
  constexpr size_t MostCorners = 6 * Cells.x * Cells.y;
  std::vector<int> coast, openSea;
  coast.reserve(MostCorners);
  openSea.reserve(MostCorners);
  for (int y = 0; y < Cells.y; ++y) {
    for (int x = 0; x < Cells.x; ++x) {
      // The cell's corners are a and a + 1 in one row of points, b and b + 1 in the next. For x 2
      // and y 1, a is 27 and b is 52, and the triangles are 27, 52, 28 and 28, 52, 53.
      const int a = y * (Cells.x + 1) + x;
      const int b = a + Cells.x + 1;
      const float size = glm::distance(points[a], points[b + 1]);
      const float distance = (distances[a] + distances[a + 1] + distances[b] + distances[b + 1]) / 4;
      // The cell's diagonal serves as a margin: a cell with a diagonal of 0.7 goes when its
      // corners lie on average more than 0.7 inland. Cells across the water's edge stay.
      if (distance < -size) continue;  // Land lies over all of it.
      // The map's distances end at the farthest one, so an average this close to it means that
      // practically no corner is near land.
      std::vector<int>& list = distance > ShoreMap::FarthestDistance - 0.01f ? openSea : coast;
      list.insert(list.end(), {a, b, a + 1, a + 1, b, b + 1});
    }
  }
  // Counted before the lists are joined, since `coast` holds both groups afterwards.
  _coastCount = coast.size();
  _openSeaCount = openSea.size();
  coast.insert(coast.end(), openSea.begin(), openSea.end());
  _points.Write(points, true);
  _triangles.Write(coast, true);
}

void Water::Draw(const Camera& camera, const WorldLight& light, const Palette& palette, const Texture& noise,
                 const Texture& shadowMap) {
  // Has to come before the grid is spread, which reads distances from the map. The map has none
  // before its first update.
  _shores.Update({light.Center.x, light.Center.z});
  SpreadOverView(camera);
  // Bound once for both shaders; the number must be the one given to `shoreMap` below.
  _shores.GetTexture().Bind(2);
  for (const Shader* const shader : {&_coast, &_openSea}) {
    shader->Use();
    light.Apply(*shader, noise, shadowMap);
    shader->Set("shoreMap", 2);
    shader->Set("shoreMapPlace", glm::vec3(_shores.Corner(), ShoreMap::Width));
    shader->Set("viewRight", camera.Object().GetTransform().Right());
    shader->Set("viewUp", camera.Object().GetTransform().Up());
    shader->Set("shoreColor", glm::vec3(palette.Mix("waterShore")));
    shader->Set("middleColor", glm::vec3(palette.Mix("water")));
    shader->Set("deepColor", glm::vec3(palette.Mix("waterDeep")));
    shader->Set("foamColor", glm::vec3(palette.Mix("foam")));
    if (shader == &_coast) {
      _geometry.Draw(_coastCount);
    } else {
      // The open sea's indices begin where those of the coast end.
      _geometry.Draw(_openSeaCount, _coastCount);
    }
  }
}

}  // namespace Engine
