#include "Engine/Input/Touches.h"

#include <algorithm>
#include <utility>

namespace Engine {
namespace {

bool IsOver(const Touch& touch) {
  return touch.Phase == TouchPhase::Ended || touch.Phase == TouchPhase::Cancelled;
}

Touch* FindFinger(std::vector<Touch>& touches, int finger) {
  const auto found = std::find_if(touches.begin(), touches.end(),
                                  [&](const Touch& touch) { return touch.Finger == finger; });
  return found != touches.end() ? &*found : nullptr;
}

}  // namespace

void Touches::CancelAll() {
  _waiting.clear();
  for (const Touch& touch : _current) {
    if (!IsOver(touch)) _waiting.push_back({touch.Finger, touch.Position, TouchPhase::Cancelled});
  }
}

void Touches::BeginFrame() {
  std::erase_if(_current, IsOver);
  for (Touch& touch : _current) touch.Phase = TouchPhase::Stationary;

  // A finger that has already begun, or must still show where it went, keeps the rest for the next frame.
  std::vector<Touch> later;
  for (const Touch& event : std::exchange(_waiting, {})) {
    Touch* const touch = FindFinger(_current, event.Finger);
    const bool isBeginning = event.Phase == TouchPhase::Began;
    if (FindFinger(later, event.Finger)) {
      later.push_back(event);
    } else if (!touch) {
      if (isBeginning) _current.push_back(event);
    } else if (touch->Phase == TouchPhase::Stationary || event.Phase == touch->Phase) {
      if (!isBeginning) *touch = event;
    } else {
      later.push_back(event);
    }
  }
  _waiting = std::move(later);

  for (const Touch& touch : std::vector(_current)) {
    if (touch.Phase == TouchPhase::Began) Began.Publish(touch);
  }
}

}  // namespace Engine
