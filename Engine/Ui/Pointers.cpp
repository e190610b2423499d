#include "Engine/Ui/Pointers.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "Engine/Core/Clock.h"
#include "Engine/Core/Log.h"
#include "Engine/Ui/UserInterface.h"

namespace Engine {
namespace {

// How far a finger may slip before it drags what can be dragged, and before it presses nothing any more, in
// units of a canvas.
constexpr float DragReach = 24, PressReach = 60;
// How far apart the taps of somebody who only taps on lie, and how many seconds pass between them.
constexpr float TapReach = 150;
constexpr double TapPause = 0.7;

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

// Whether they are the same, or one lies on the other.
bool AreTogether(const Component* a, const Component& b) {
  return a && (a == &b || a->Object().IsBelow(b.Object()) || b.Object().IsBelow(a->Object()));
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

void Pointers::Follow(const Touch& touch) {
  if (touch.Phase == TouchPhase::Began) {
    Finger& finger = _fingers[touch.Finger] = {.Where = {touch.Finger, touch.Position, touch.Position}};
    return Begin(finger);
  }
  const auto found = _fingers.find(touch.Finger);
  if (found == _fingers.end()) return;
  Move(found->second, touch.Position);
  if (touch.Phase != TouchPhase::Ended && touch.Phase != TouchPhase::Cancelled) return;
  Finger finger = std::move(found->second);
  _fingers.erase(found);
  End(finger, touch.Phase == TouchPhase::Cancelled);
}

bool Pointers::HasSlidOn(const Component& handler) const {
  return std::ranges::any_of(_fingers, [&](const auto& entry) {
    return entry.second.HasSlid && entry.second.Touched.Get() == &handler;
  });
}

bool Pointers::HasJustTappedAnother(const Component& handler, const glm::vec2& pixel) const {
  return _clock.GameTime() - _lastTapTime < TapPause &&
         glm::distance(_lastTap.Where.Start, pixel) < TapReach * _interface.Unit() &&
         !AreTogether(FindPressHandler(_lastTap.Hit.Get()), handler);
}

void Pointers::LetGo(const Component& handler) {
  for (auto& [number, finger] : _fingers) {
    if (!AreTogether(finger.Touched.Get(), handler)) continue;
    Release(finger);
    finger.Touched = nullptr;
  }
}

SceneObject* Pointers::HitAt(const glm::vec2& position) {
  const std::vector<SceneObject*> hits = _interface.HitsAt(position);
  return hits.empty() ? nullptr : hits.front();
}

void Pointers::Begin(Finger& finger) {
  const Pointer where = finger.Where;
  SceneObject* const hit = HitAt(where.Position);
  finger.Hit = hit;
  Component* const touched = FindPressHandler(hit);
  FindHandler<DragHandler>(hit, [&](DragHandler& handler) {
    Guard("Touch", [&] { handler.OnTouched(where); });
    return false;
  });
  Tell<PressHandler>(touched, [&](PressHandler& handler) {
    finger.IsPressing = handler.TakesPress(where);
    if (finger.IsPressing) handler.OnPressed(where);
  });
  finger.Touched = touched;
}

void Pointers::Move(Finger& finger, const glm::vec2& position) {
  const glm::vec2 offset = position - std::exchange(finger.Where.Position, position);
  const glm::vec2 way = position - finger.Where.Start;
  const float distance = std::hypot(way.x, way.y) / _interface.Unit();
  if (finger.Dragged) {
    if (offset == glm::vec2(0)) return;
    Tell<DragHandler>(finger.Dragged, [&](DragHandler& handler) { handler.OnDragged(finger.Where, offset); });
  } else if (distance > DragReach) {
    finger.HasSlid = true;
    BeginDrag(finger);
  }
  if (distance > PressReach) Release(finger);
}

void Pointers::BeginDrag(Finger& finger) {
  const glm::vec2 way = finger.Where.Position - finger.Where.Start;
  finger.Dragged =
      FindHandler<DragHandler>(finger.Hit.Get(), [&](DragHandler& handler) { return handler.Follows(way); });
  if (!finger.Dragged) return;
  Release(finger);
  Tell<DragHandler>(finger.Dragged, [&](DragHandler& handler) { handler.OnDragged(finger.Where, {0, 0}); });
}

void Pointers::Release(Finger& finger) {
  if (!std::exchange(finger.IsPressing, false)) return;
  Tell<PressHandler>(finger.Touched, [&](PressHandler& handler) { handler.OnReleased(finger.Where); });
}

void Pointers::End(Finger& finger, bool isCancelled) {
  if (!finger.HasSlid) {
    _lastTap = finger;
    _lastTapTime = _clock.GameTime();
  }
  Tell<DragHandler>(finger.Dragged, [&](DragHandler& handler) { handler.OnDragEnded(finger.Where); });
  const bool isClick = finger.IsPressing && !isCancelled && finger.Touched &&
                       FindPressHandler(HitAt(finger.Where.Position)) == finger.Touched.Get();
  Release(finger);
  if (!isClick) return;
  Tell<PressHandler>(finger.Touched, [&](PressHandler& handler) { handler.OnClicked(finger.Where); });
}

}  // namespace Engine
