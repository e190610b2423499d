#include "Engine/Ui/RecentTargets.h"

#include <algorithm>

#include "Engine/Scene/Camera.h"
#include "Engine/Scene/SceneObject.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/ElementWalk.h"
#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/Rect.h"

namespace Engine {
namespace {

// From the canvas's own space to the pixels of the screen.
glm::mat3x2 ToScreen(const Canvas& canvas) {
  const Transform& transform = canvas.Object().GetTransform();
  const Camera* const camera = canvas.IsInWorld() ? Camera::Main() : nullptr;
  const auto pixel = [&](const glm::vec3& point) {
    const glm::vec3 place = transform.PointToWorld(point);
    return glm::vec2(camera ? camera->ToScreen(place) : place);
  };
  const glm::vec2 origin = pixel({0, 0, 0});
  return {pixel({1, 0, 0}) - origin, pixel({0, 1, 0}) - origin, origin};
}

const Component* PressHandlerOf(Rect& rect) {
  const Component* const handler = rect.GetParts().PressHandler;
  return handler && handler->IsSwitchedOn() ? handler : nullptr;
}

}  // namespace

class RecentTargets::TargetFinder final : public ElementVisitor {
 public:
  explicit TargetFinder(std::vector<Target>& found) : _found(found) {}

  void Search(Canvas& canvas) {
    _toScreen = ToScreen(canvas);
    Rect& rect = canvas.GetRect();
    const Component* above = nullptr;
    for (Rect* at = rect.Parent(); at && !above; at = at->Parent()) above = PressHandlerOf(*at);
    _pressed = {above};
    WalkElements(rect, StateIn(rect), *this);
  }

  void Enter(Rect& rect) override {
    const Component* const handler = PressHandlerOf(rect);
    _pressed.push_back(handler ? handler : _pressed.back());
  }
  void Visit(Graphic& graphic, const ElementState& state) override {
    if (!graphic.IsTouchTarget() || !state.TakesTouches()) return;
    Bounds area = graphic.TouchArea().Changed(state.ToCanvas);
    if (state.Clip) area = area.And(*state.Clip);
    if (!area.IsEmpty()) _found.push_back({area.Changed(_toScreen), _pressed.back()});
  }
  void Leave(Rect&) override { _pressed.pop_back(); }

 private:
  std::vector<Target>& _found;
  glm::mat3x2 _toScreen{1};
  // The press handlers of the element and of all above it.
  std::vector<const Component*> _pressed;
};

void RecentTargets::Record(const std::vector<Canvas*>& canvases, double now, double since) {
  while (_moments.size() > 1 && _moments[1].Time <= since) _moments.pop_front();
  TargetFinder finder(_moments.emplace_back(Moment{now, {}}).Targets);
  for (Canvas* const canvas : canvases) finder.Search(*canvas);
}

double RecentTargets::PressedSince(const glm::vec2& pixel, const Component& pressed, double now) const {
  const auto isPressed = [&](const Moment& moment) {
    const auto top = std::find_if(moment.Targets.rbegin(), moment.Targets.rend(),
                                  [&](const Target& target) { return target.OnScreen.Contains(pixel); });
    return top != moment.Targets.rend() && top->PressHandler == &pressed;
  };
  const auto other = std::find_if_not(_moments.rbegin(), _moments.rend(), isPressed);
  return other == _moments.rbegin() ? now : std::prev(other)->Time;
}

}  // namespace Engine
