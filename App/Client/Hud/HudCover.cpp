#include "App/Client/Hud/HudCover.h"

#include <algorithm>

#include "App/Client/RewardAnimations/RewardTarget.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Rect.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(HudCover, _makesWay);
DESCRIBE_COMPONENT(UsedByHero);
DESCRIBE_COMPONENT(SeenThroughHud);
DESCRIBE_COMPONENT(SeenThroughLabels);
DESCRIBE_COMPONENT(ArrowBelowHud, _goal);
DESCRIBE_COMPONENT(LabelBelowHud, _stepsAside);

namespace {

constexpr float GlassAlpha = 0.3f;
// Between two monsters, two steps at a workshop, or two bobs of an arrow, the buttons do not come and go.
constexpr double Rest = 2;

// One frame's step on a way that takes 0.2 seconds from 0 to 1.
float GoTowards(float goal, float now) {
  constexpr float Time = 0.2f;
  const float step = static_cast<float>(Engine::Application::Current().GetClock().FrameTime()) / Time;
  return std::clamp(goal, now - step, now + step);
}

void FadeTowards(const Engine::SceneObject& object, float alpha) {
  Engine::CanvasGroup& group = *object.Find<Engine::CanvasGroup>();
  group.SetAlpha(GoTowards(alpha, group.Alpha()));
}

float PixelsPerUnit(const Engine::Camera& camera) {
  return camera.PixelSize().y / (2 * camera.OrthographicSize);
}

// A square around a point of the map that reaches so many units to each side.
Engine::Bounds Around(const glm::vec3& point, float reach) {
  const Engine::Camera* const camera = Engine::Camera::Main();
  if (!camera) return {};
  const glm::vec2 center(camera->ToScreen(point));
  const float pixels = reach * PixelsPerUnit(*camera);
  return {center - pixels, center + pixels};
}

// Most labels of a large map are far off the screen, and need no further look.
bool IsFarOffScreen(const Engine::SceneObject& label) {
  const Engine::Camera* const camera = Engine::Camera::Main();
  if (!camera) return false;
  // No label is as large as half a screen.
  const glm::vec2 fromCenter = glm::abs(glm::vec2(camera->ToView(label.GetTransform().Position())) - 0.5f);
  return std::max(fromCenter.x, fromCenter.y) > 1;
}

// The label with all parts that stand out of it above and below, such as a pile of prices.
Engine::Bounds FullHeightOf(Engine::Rect& label) {
  Engine::Bounds area = label.OnScreen();
  for (size_t i = 0; i < label.Object().ChildCount(); ++i) {
    if (!label.Object().Child(i).IsActive()) continue;
    const Engine::Bounds part = Engine::Rect::Of(label.Object().Child(i)).OnScreen();
    area.Min.y = std::min(area.Min.y, part.Min.y);
    area.Max.y = std::max(area.Max.y, part.Max.y);
  }
  return area;
}

// How far a label has to move to get past the nearer edge of a panel that covers it, as a share of its width.
// 0 if there is no way, or no need.
float FindWayAside(const Engine::Bounds& label) {
  // A label that moved further would no longer seem to belong to its object.
  constexpr float Longest = 0.75f, Gap = 0.06f;
  const float width = label.Size().x, screenWidth = Engine::Application::Current().GetScreen().Size.x;
  for (const HudCover* const panel : HudCover::AllActive()) {
    if (!panel->Covers(label)) continue;
    const Engine::Bounds area = panel->OnScreen();
    const float right = (area.Max.x - label.Min.x) / width + Gap,
                left = (label.Max.x - area.Min.x) / width + Gap;
    // Most panels stand at an edge of the screen, with no room behind them.
    const bool isRoomRight = label.Max.x + right * width <= screenWidth,
               isRoomLeft = label.Min.x - left * width >= 0;
    if (isRoomRight && right <= Longest && (right < left || !isRoomLeft)) return right;
    if (isRoomLeft && left <= Longest) return -left;
  }
  return 0;
}

// How many pixels lower something has to be to stand clear of the panels above it.
float FindWayBelow(const Engine::Bounds& area) {
  float top = area.Max.y;
  for (const HudCover* const panel : HudCover::AllActive()) {
    const Engine::Bounds cover = panel->OnScreen();
    // A panel without content is there, but has no height.
    if (!panel->MakesWay() && !cover.IsEmpty() && cover.Min.x < area.Max.x && cover.Max.x > area.Min.x)
      top = std::min(top, cover.Min.y);
  }
  return area.Max.y - top;
}

}  // namespace

Engine::Bounds HudCover::OnScreen() const {
  return Engine::Rect::Of(Object()).OnScreen();
}

bool HudCover::Covers(const Engine::Bounds& area) const {
  return _secondsAway <= 0 && !OnScreen().And(area).IsEmpty();
}

void HudCover::MakeWay() {
  if (_makesWay) _secondsAway = Rest;
}

void HudCover::OnFrame() {
  if (!_makesWay) return;
  const double time = Engine::Application::Current().GetClock().FrameTime();
  _secondsAway -= time;
  _secondsAsGlass -= time;
  const auto& goals = SeenThroughHud::AllActive();
  if (std::any_of(goals.begin(), goals.end(),
                  [this](const SeenThroughHud* goal) { return Covers(goal->OnScreen()); }))
    _secondsAsGlass = Rest;
  const bool isAway = _secondsAway > 0, isGlass = _secondsAsGlass > 0;
  const auto* const target = Object().Find<RewardTarget>();
  FadeTowards(Object(), isAway && !(target && target->IsExpecting()) ? 0 : isGlass ? GlassAlpha : 1);
  // Nobody presses what he cannot see yet.
  auto& group = *Object().Find<Engine::CanvasGroup>();
  group.SetBlocksTouches(!isAway && group.Alpha() >= GlassAlpha);
}

Engine::Bounds SeenThroughHud::OnScreen() const {
  if (Engine::Rect* const rect = Engine::Rect::Find(Object())) return rect->OnScreen();
  // Arrows are two units long and two thirds as wide, and stand or hang with their tip at their place.
  const Engine::Transform& place = Object().GetTransform();
  const float reach = place.Scale().y;
  const Engine::Bounds area = Around(place.Position(), std::abs(reach));
  const glm::vec2 up(0, std::copysign(area.Size().y / 2, reach)), beside(area.Size().x / 6, 0);
  return {area.Min + up + beside, area.Max + up - beside};
}

Engine::Bounds SeenThroughLabels::OnScreen() const {
  return Around(Object().GetTransform().Position(), 0.4f);
}

void ArrowBelowHud::OnFrame() {
  // In units of the map.
  constexpr float Longest = 7, Length = 2;
  const Engine::Camera* const camera = Engine::Camera::Main();
  if (!camera) return;
  Engine::Transform& transform = Object().GetTransform();
  transform.SetLocalPosition(glm::vec3(0));
  transform.SetLocalScale(1);
  const Engine::Bounds area = Object().Find<SeenThroughHud>()->OnScreen();
  const float way = FindWayBelow(area) / (Longest * PixelsPerUnit(*camera));
  _way = _size == 0 ? way : GoTowards(way, _way);

  // An arrow bobs. So it turns and disappears a little later than it turns back and comes.
  const float late = std::abs(_size) * area.Size().y / 2;
  const bool isOffScreen = area.Min.y - late > Engine::Application::Current().GetScreen().Size.y;
  const glm::vec3 goal = _goal->GetTransform().Position();
  const float height = (camera->ToScreen(transform.Position()) - camera->ToScreen(goal)).y;
  const bool isGoalHidden = _way * Longest > height / PixelsPerUnit(*camera) + Length + _size / 2;
  _size = GoTowards(isOffScreen ? 0 : isGoalHidden ? -1 : 1, _size);
  transform.SetLocalScale({_size, _size, std::abs(_size)});

  // It turns about its middle. So near to the camera, no tree hides it.
  const float middle = 1 - _way * Longest, nearer = _way > 0 ? 10 : 0;
  const Engine::Transform& eye = camera->Object().GetTransform();
  transform.SetPosition(transform.Position() + (middle - _size) * eye.Up() - nearer * eye.Forward());
}

void LabelBelowHud::OnFrame() {
  // A label can still be read with this alpha.
  constexpr float AlphaOverFaces = 0.6f;
  if (IsFarOffScreen(Object())) return;
  Engine::Rect& rect = Engine::Rect::Of(Object());
  Engine::Bounds area = _stepsAside ? FullHeightOf(rect) : rect.OnScreen();
  if (_stepsAside) {
    const float way = FindWayAside(area);
    _way = GoTowards(way, _way);
    rect.ShiftChildren({_way * rect.Size().x, 0});
    const glm::vec2 step(way * area.Size().x, 0);
    area = {area.Min + step, area.Max + step};
  }
  const auto& panels = HudCover::AllActive();
  const auto& used = UsedByHero::AllActive();
  const bool isGone =
      _isOverFight ||
      std::any_of(panels.begin(), panels.end(), [&](const HudCover* panel) { return panel->Covers(area); }) ||
      std::any_of(used.begin(), used.end(), [&](const UsedByHero* buttons) {
        return !Engine::Rect::Of(buttons->Object()).OnScreen().And(area).IsEmpty();
      });
  const auto& faces = SeenThroughLabels::AllActive();
  const bool isOverFace = std::any_of(faces.begin(), faces.end(), [&](const SeenThroughLabels* face) {
    return !face->OnScreen().And(area).IsEmpty();
  });
  FadeTowards(Object(), isGone ? 0 : isOverFace ? AlphaOverFaces : 1);
}

}  // namespace Varnholt::Client
