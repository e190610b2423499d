#include "Engine/Ui/Pointers.h"

#include <cmath>
#include <utility>

#include "Engine/Core/Log.h"
#include "Engine/Ui/UserInterface.h"

namespace Engine {
namespace {

// The nearest component at the object or above it that is a Handler and fits.
template <class Handler, class Test>
Component* FindHandler(const SceneObject* object, const Test& fits) {
  for (; object; object = object->Parent()) {
    for (const std::unique_ptr<Component>& component : object->Components()) {
      Handler* const handler = dynamic_cast<Handler*>(component.get());
      if (handler && component->IsActive() && fits(*handler)) return component.get();
    }
  }
  return nullptr;
}

// Does nothing once the component is gone.
template <class Handler, class Action>
void Tell(const Ref<Component>& component, const Action& action) {
  if (Handler* const handler = dynamic_cast<Handler*>(component.Get())) {
    Guard("Touch", [&] { action(*handler); });
  }
}

}  // namespace

Component* FindPressHandler(const SceneObject* hit) {
  return FindHandler<PressHandler>(hit, [](PressHandler&) { return true; });
}

void Pointers::Follow(const Touch& touch, float reach) {
  if (touch.Phase == TouchPhase::Began) {
    Finger& finger = _fingers[touch.Finger] = {{touch.Finger, touch.Position, touch.Position}, {}, {}, {}};
    return Begin(finger);
  }
  const auto found = _fingers.find(touch.Finger);
  if (found == _fingers.end()) return;
  Move(found->second, touch.Position, reach);
  if (touch.Phase != TouchPhase::Ended && touch.Phase != TouchPhase::Cancelled) return;
  Finger finger = std::move(found->second);
  _fingers.erase(found);
  End(finger, touch.Phase == TouchPhase::Cancelled);
}

SceneObject* Pointers::HitAt(const glm::vec2& position) {
  const std::vector<SceneObject*> hits = _interface.HitsAt(position);
  return hits.empty() ? nullptr : hits.front();
}

void Pointers::Begin(Finger& finger) {
  const Pointer where = finger.Where;
  SceneObject* const hit = HitAt(where.Position);
  finger.Hit = hit;
  finger.Pressed = FindPressHandler(hit);
  FindHandler<DragHandler>(hit, [&](DragHandler& handler) {
    Guard("Touch", [&] { handler.OnTouched(where); });
    return false;
  });
  Tell<PressHandler>(finger.Pressed, [&](PressHandler& handler) { handler.OnPressed(where); });
}

void Pointers::Move(Finger& finger, const glm::vec2& position, float reach) {
  const glm::vec2 offset = position - std::exchange(finger.Where.Position, position);
  const glm::vec2 way = position - finger.Where.Start;
  if (finger.Dragged) {
    if (offset == glm::vec2(0)) return;
    Tell<DragHandler>(finger.Dragged, [&](DragHandler& handler) { handler.OnDragged(finger.Where, offset); });
  } else if (std::hypot(way.x, way.y) > reach) {
    BeginDrag(finger);
  }
}

void Pointers::BeginDrag(Finger& finger) {
  const glm::vec2 way = finger.Where.Position - finger.Where.Start;
  finger.Dragged =
      FindHandler<DragHandler>(finger.Hit.Get(), [&](DragHandler& handler) { return handler.Follows(way); });
  if (!finger.Dragged) return;
  const Ref<Component> pressed = std::exchange(finger.Pressed, {});
  Tell<PressHandler>(pressed, [&](PressHandler& handler) { handler.OnReleased(finger.Where); });
  Tell<DragHandler>(finger.Dragged, [&](DragHandler& handler) { handler.OnDragged(finger.Where, {0, 0}); });
}

void Pointers::End(Finger& finger, bool isCancelled) {
  Tell<DragHandler>(finger.Dragged, [&](DragHandler& handler) { handler.OnDragEnded(finger.Where); });
  if (!finger.Pressed) return;
  const bool isClick = !isCancelled && FindPressHandler(HitAt(finger.Where.Position)) == finger.Pressed.Get();
  Tell<PressHandler>(finger.Pressed, [&](PressHandler& handler) { handler.OnReleased(finger.Where); });
  if (!isClick) return;
  Tell<PressHandler>(finger.Pressed, [&](PressHandler& handler) { handler.OnClicked(finger.Where); });
}

}  // namespace Engine
