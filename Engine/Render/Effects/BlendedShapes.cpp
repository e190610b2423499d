#include "Engine/Render/Effects/BlendedShapes.h"

#include <glm/geometric.hpp>

#include "Engine/Render/Gpu/DrawState.h"
#include "Engine/Render/World/WorldLight.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

constexpr std::string_view VertexSource = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 vertexColor;
layout(location = 2) in vec3 atAndForm;
uniform mat4 toClip;
out vec4 tint;
out vec2 at;
out float formNumber;
void main() {
  tint = vertexColor;
  at = atAndForm.xy;
  formNumber = atAndForm.z;
  gl_Position = toClip * vec4(position, 1.0);
})";

constexpr std::string_view FragmentSource = R"(
in mediump vec4 tint;
in vec2 at;
in float formNumber;
out mediump vec4 color;

const int Shade = 1;
const int Dot = 2;
const int Puff = 3;
const int Sparkle = 4;
const int Chip = 5;
const int Ring = 6;
const int Star = 7;

// 1 where `inside` is above 0, with an edge one pixel wide.
float Fill(float inside) { return clamp(inside / max(fwidth(inside), 0.0001) + 0.5, 0.0, 1.0); }

float StarRadius(vec2 p) {
  float turn = atan(p.y, p.x) * 8.0 / 6.2831853;
  return mix(0.42, 1.0, abs(fract(turn) - 0.5) * 2.0);
}

void main() {
  int form = int(formNumber + 0.5);
  float radius = length(at);
  float share = 1.0;
  mediump vec3 shining = tint.rgb;
  if (form == Shade) share = max(0.0, 1.0 - radius);
  if (form == Dot) share = Fill(1.0 - radius);
  if (form == Puff) {
    share = Fill(1.0 - radius);
    shining *= mix(vec3(0.8, 0.84, 0.92), vec3(1.0), smoothstep(-0.9, 0.3, at.y - 0.4 * at.x));
  }
  if (form == Sparkle) share = Fill(1.0 - pow(abs(at.x), 0.52) - pow(abs(at.y), 0.52));
  if (form == Chip) {
    share = Fill(0.95 - max(abs(at.x), abs(at.y) * 1.5));
    shining *= at.y > 0.2 ? 1.0 : 0.78;
  }
  if (form == Ring) share = Fill(0.12 - abs(radius - 0.88));
  if (form == Star) share = Fill(StarRadius(at) - radius);
  color = vec4(shining, tint.a * share);
})";

std::array<uint8_t, 4> ToBytes(const Color& color) {
  const glm::vec4 bytes = glm::round(glm::clamp(glm::vec4(color), 0.0f, 1.0f) * 255.0f);
  return {static_cast<uint8_t>(bytes.r), static_cast<uint8_t>(bytes.g), static_cast<uint8_t>(bytes.b),
          static_cast<uint8_t>(bytes.a)};
}

constexpr std::array<glm::vec2, 4> Corners{{{-1, -1}, {-1, 1}, {1, 1}, {1, -1}}};

}  // namespace

BlendedShapes::BlendedShapes() : _shader("blended shapes", VertexSource, FragmentSource) {
  _geometry.SetVertices(_vertexBuffer, {sizeof(Vertex),
                                        {{0, 3, offsetof(Vertex, Position)},
                                         {1, 4, offsetof(Vertex, Color), VertexField::Type::Share},
                                         {2, 3, offsetof(Vertex, At)}}});
  _geometry.SetIndices(_triangleBuffer);
}

void BlendedShapes::Begin(const Camera& camera, const Palette& palette) {
  _palette = &palette;
  _right = camera.Object().GetTransform().Right();
  _up = camera.Object().GetTransform().Up();
  _vertices.clear();
  _triangles.clear();
}

float BlendedShapes::Facing(const glm::vec3& normal) const {
  const float aside = glm::dot(normal, _right);
  return 1 - aside * aside;
}

void BlendedShapes::AddQuad(const std::array<glm::vec3, 4>& corners, const std::array<Color, 4>& colors,
                            Form form) {
  const int first = static_cast<int>(_vertices.size());
  for (size_t i = 0; i < 4; ++i) {
    _vertices.push_back({corners[i], ToBytes(colors[i]), Corners[i], static_cast<float>(form)});
  }
  _triangles.insert(_triangles.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

void BlendedShapes::AddFlat(const glm::vec3& center, float radius, const Color& color, Form form) {
  std::array<glm::vec3, 4> corners;
  for (size_t i = 0; i < 4; ++i) corners[i] = center + radius * glm::vec3(Corners[i].x, 0, Corners[i].y);
  AddQuad(corners, color, form);
}

void BlendedShapes::AddSprite(const glm::vec3& center, float radius, float angle, const Color& color,
                              Form form) {
  const glm::vec3 right = radius * (std::cos(angle) * _right + std::sin(angle) * _up);
  const glm::vec3 up = radius * (std::cos(angle) * _up - std::sin(angle) * _right);
  std::array<glm::vec3, 4> corners;
  for (size_t i = 0; i < 4; ++i) corners[i] = center + Corners[i].x * right + Corners[i].y * up;
  AddQuad(corners, color, form);
}

void BlendedShapes::Draw(const WorldLight& light) {
  if (_triangles.empty()) return;
  DrawState{.Blending = Blend::Alpha, .TestsDepth = true}.Apply();
  _vertexBuffer.Write(_vertices, true);
  _triangleBuffer.Write(_triangles, true);
  _shader.Use();
  _shader.Set("toClip", light.ToClip);
  _geometry.Draw(_triangles.size());
}

}  // namespace Engine
