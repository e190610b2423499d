#include "Engine/App/Application.h"
#include "Engine/Render/Effects/BlendedShapes.h"
#include "Engine/Render/Effects/Mark.h"
#include "Engine/Render/Palette.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {
namespace {

constexpr int Steps = 30;
// Degrees from the object's front, against the clock as it looks from above.
constexpr float SweepStart = 171;
constexpr float SweepEnd = 8;
// In this share of its time the arc grows, in the rest it fades.
constexpr float Growing = 0.45f;

}  // namespace

DESCRIBE_COMPONENT(Slash, Radius, Duration);

void Slash::OnEnabled() {
  Mark::OnEnabled();
  _time = 0;
}

void Slash::OnFrame() {
  _time += static_cast<float>(Application::Current().GetClock().FrameTime());
}

void Slash::Draw(BlendedShapes& shapes) const {
  const float share = _time / Duration;
  if (share >= 1) return;
  const float reach = std::min(1.0f, share / Growing);
  const float strength = 1 - std::max(0.0f, share - Growing) / (1 - Growing);
  const Color bright = Color::Hex(0xFFFBEF);
  const Color gold = shapes.Colors().Mix("gold");

  // A point of the arc: `k` is its share of the length, `inwards` goes from 0 at the outer edge to 1 at the
  // inner one.
  const Transform& transform = Object().GetTransform();
  const auto pointAt = [&](float k, float inwards) {
    const float width = 1.1f * std::pow(k, 0.7f) * std::sqrt(std::max(0.0f, 1 - std::pow(k, 6.0f)));
    const float angle = glm::radians(glm::mix(SweepStart, SweepEnd, k * reach));
    const float radius = Radius - width * inwards;
    return transform.PointToWorld({std::sin(angle) * radius, 0.75f + 0.35f * k, std::cos(angle) * radius});
  };
  for (int step = 0; step < Steps; ++step) {
    const float from = static_cast<float>(step) / Steps;
    const float to = static_cast<float>(step + 1) / Steps;
    const float fromAlpha = strength * glm::smoothstep(0.0f, 0.4f, from);
    const float toAlpha = strength * glm::smoothstep(0.0f, 0.4f, to);
    shapes.AddQuad({pointAt(from, 0), pointAt(to, 0), pointAt(to, 0.55f), pointAt(from, 0.55f)},
                   {bright.WithAlpha(fromAlpha), bright.WithAlpha(toAlpha), bright.WithAlpha(toAlpha),
                    bright.WithAlpha(fromAlpha)});
    shapes.AddQuad({pointAt(from, 0.55f), pointAt(to, 0.55f), pointAt(to, 1), pointAt(from, 1)},
                   {gold.WithAlpha(0.75f * fromAlpha), gold.WithAlpha(0.75f * toAlpha), gold.WithAlpha(0),
                    gold.WithAlpha(0)});
  }
}

}  // namespace Engine
