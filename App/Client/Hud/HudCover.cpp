#include "App/Client/Hud/HudCover.h"

#include <algorithm>

#include "Engine/App/Application.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Rect.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(HudCover);
DESCRIBE_COMPONENT(SeenThroughHud);
DESCRIBE_COMPONENT(LabelBelowHud);

namespace {

constexpr float GlassAlpha = 0.3f;

void FadeTowards(const Engine::SceneObject& object, float alpha) {
  constexpr float Time = 0.2f;
  Engine::CanvasGroup& group = *object.Find<Engine::CanvasGroup>();
  const float step = static_cast<float>(Engine::Application::Current().GetClock().FrameTime()) / Time;
  group.SetAlpha(std::clamp(alpha, group.Alpha() - step, group.Alpha() + step));
}

}  // namespace

bool HudCover::Covers(const Engine::Bounds& area) const {
  return !Engine::Rect::Of(Object()).OnScreen().And(area).IsEmpty();
}

void HudCover::OnFrame() {
  const auto& goals = SeenThroughHud::AllActive();
  const bool isGlass = std::any_of(goals.begin(), goals.end(),
                                   [this](const SeenThroughHud* goal) { return Covers(goal->OnScreen()); });
  FadeTowards(Object(), isGlass ? GlassAlpha : 1);
}

Engine::Bounds SeenThroughHud::OnScreen() const {
  if (Engine::Rect* const rect = Engine::Rect::Find(Object())) return rect->OnScreen();
  const Engine::Camera* const camera = Engine::Camera::Main();
  if (!camera) return {};
  // Models that lead the player stand some two units high.
  const glm::vec3 foot = Object().GetTransform().Position();
  const glm::vec2 center(camera->ToScreen(foot + glm::vec3(0, 1, 0)));
  const float reach = camera->PixelSize().y / (2 * camera->OrthographicSize);
  return {center - reach, center + reach};
}

void LabelBelowHud::OnFrame() {
  const Engine::Bounds area = Engine::Rect::Of(Object()).OnScreen();
  const auto& panels = HudCover::AllActive();
  const bool isCut =
      std::any_of(panels.begin(), panels.end(), [&](const HudCover* panel) { return panel->Covers(area); });
  FadeTowards(Object(), isCut ? 0 : 1);
}

}  // namespace Varnholt::Client
