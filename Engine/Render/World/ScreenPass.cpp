#include "Engine/Render/World/ScreenPass.h"

#include <cmath>
#include <numbers>

#include "Engine/Render/Gpu/DrawState.h"

namespace Engine {
namespace {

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

// All speeds in the source above are whole hundredths. So after this many seconds every wave is back where it
// began, and the time never grows too large for a float.
constexpr double TimeCycle = 100 * 2 * std::numbers::pi;

}  // namespace

const RenderTarget& ScreenPass::Begin(const std::vector<ScreenEffects::Effect>& effects,
                                      const RenderTarget& frame) {
  if (_pictures.size() != effects.size() || _pictures.front()->Size() != frame.Size()) {
    _pictures.clear();
    for (size_t i = 0; i < effects.size(); ++i) {
      _pictures.push_back(std::make_unique<RenderTarget>(
          frame.Size(), RenderTarget::Options{.Samples = i == 0 ? frame.GetOptions().Samples : 1}));
    }
  }
  return *_pictures.front();
}

void ScreenPass::End(const std::vector<ScreenEffects::Effect>& effects, const RenderTarget& frame,
                     double time) {
  for (size_t i = 0; i < effects.size(); ++i) {
    _pictures[i]->Finish();
    const RenderTarget& target = i + 1 < effects.size() ? *_pictures[i + 1] : frame;
    target.Use();
    RenderTarget::Clear(Color());
    DrawState{}.Apply();
    const ScreenShader& shader = ShaderOf(effects[i]);
    shader.Use();
    shader.Set("time", static_cast<float>(std::fmod(time, TimeCycle)));
    shader.Set("aspect", static_cast<float>(frame.Size().x) / static_cast<float>(frame.Size().y));
    shader.Draw(_pictures[i]->GetTexture());
  }
}

// Made when it is first needed, which most games never do.
ScreenShader& ScreenPass::ShaderOf(ScreenEffects::Effect effect) {
  switch (effect) {
    case ScreenEffects::Effect::Underwater: break;
  }
  if (!_underwater) _underwater = std::make_unique<ScreenShader>("underwater", UnderwaterSource);
  return *_underwater;
}

}  // namespace Engine
