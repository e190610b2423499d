#pragma once

#include <glm/vec2.hpp>

namespace Engine {

// A finger on the interface, in pixels.
struct Pointer {
  int Finger = 0;
  glm::vec2 Position{0};
  glm::vec2 Start{0};
};

// What components implement to be pressed or dragged. A touch goes to the nearest of them at the object that
// is hit or above it. A handler below a group without interaction is still told, and does nothing.
class PressHandler {
 public:
  // Asked when a finger has come down. If not, the touch does nothing, and no other call follows.
  virtual bool TakesPress(const Pointer& /*pointer*/) { return true; }
  virtual void OnPressed(const Pointer& /*pointer*/) {}
  // The finger is up or too far away, or has begun to drag something, or was taken away.
  virtual void OnReleased(const Pointer& /*pointer*/) {}
  // The finger has come down and up on this handler, and was never far from where it began.
  virtual void OnClicked(const Pointer& pointer) = 0;

 protected:
  ~PressHandler() = default;
};

class DragHandler {
 public:
  // A finger has come down, which may or may not begin to drag.
  virtual void OnTouched(const Pointer& /*pointer*/) {}
  // Whether the handler follows a drag in this direction. If not, the next one above is asked.
  virtual bool Follows(const glm::vec2& direction) const = 0;
  // `offset` is the way since the last call.
  virtual void OnDragged(const Pointer& pointer, const glm::vec2& offset) = 0;
  virtual void OnDragEnded(const Pointer& /*pointer*/) {}

 protected:
  ~DragHandler() = default;
};

}  // namespace Engine
