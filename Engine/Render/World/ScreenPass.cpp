#include "Engine/Render/World/ScreenPass.h"

#include "Engine/Render/Gpu/DrawState.h"

namespace Engine {
namespace {

constexpr std::string_view VertexSource = R"(
layout(location = 0) in vec2 corner;
out vec2 at;
void main() {
  at = corner * 0.5 + 0.5;
  gl_Position = vec4(corner, 0.0, 1.0);
})";

// The picture sways, its far colours drown in blue, and beams of light wander from above.
constexpr std::string_view UnderwaterSource = R"(
uniform sampler2D picture;
uniform float time;
uniform float aspect;
in vec2 at;
out vec4 color;

void main() {
  vec2 sway = vec2(sin(at.y * 17.0 + time * 1.3), cos(at.x * 13.0 + time * 1.1)) * vec2(0.0022, 0.0014);
  vec3 seen = texture(picture, clamp(at + sway, 0.0, 1.0)).rgb;
  float bright = dot(seen, vec3(0.3, 0.5, 0.2));
  vec3 water = mix(vec3(0.05, 0.25, 0.45), vec3(0.55, 0.95, 0.95), bright);
  seen = mix(seen, water, 0.34 + 0.2 * at.y);
  float slant = at.x * aspect + at.y * 0.45;
  float beams = sin(slant * 9.0 + time * 0.35) * sin(slant * 5.3 - time * 0.22);
  seen += vec3(0.16, 0.22, 0.18) * smoothstep(0.25, 0.9, beams) * smoothstep(0.2, 1.0, at.y);
  color = vec4(seen, 1.0);
})";

}  // namespace

ScreenPass::ScreenPass() : _underwater("underwater", VertexSource, UnderwaterSource) {
  // One triangle that covers the screen.
  const std::array<glm::vec2, 3> corners{{{-1, -1}, {-1, 3}, {3, -1}}};
  _corners.Write(corners);
  _geometry.SetVertices(_corners, {sizeof(glm::vec2), {{0, 2, 0}}});
}

void ScreenPass::Apply(ScreenEffects::Effect effect, const RenderTarget& target, double time) {
  if (!_copy || _copy->Size() != target.Size()) {
    _copy = std::make_unique<RenderTarget>(target.Size(), RenderTarget::Options{.HasDepth = false});
  }
  target.CopyTo(*_copy);
  target.Use();
  DrawState{}.Apply();
  switch (effect) {
    case ScreenEffects::Effect::Underwater: _underwater.Use(); break;
  }
  _copy->GetTexture().Bind(0);
  _underwater.Set("picture", 0);
  _underwater.Set("time", static_cast<float>(std::fmod(time, 1000)));
  _underwater.Set("aspect", static_cast<float>(target.Size().x) / static_cast<float>(target.Size().y));
  _geometry.Draw(3);
}

}  // namespace Engine
