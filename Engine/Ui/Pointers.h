#pragma once

#include <map>

#include "Engine/Core/Ref.h"
#include "Engine/Input/Touches.h"
#include "Engine/Scene/SceneObject.h"
#include "Engine/Ui/TouchHandlers.h"

namespace Engine {

class Clock;
class UserInterface;

// The handler that is pressed when the object is hit, or null.
Component* FindPressHandler(const SceneObject* hit);

// Each finger is a pointer of its own, so that buttons work while another finger steers. A finger that moves
// more than a little takes its press away from the button, if there is something to drag. One that moves far
// presses nothing in any case, also if it comes back: it wanted to steer.
class Pointers {
 public:
  Pointers(UserInterface& userInterface, const Clock& clock) : _interface(userInterface), _clock(clock) {}

  void Follow(const Touch& touch);
  // Whether a finger that came down on this handler has moved more than a tap does, and was not let go since.
  bool HasSlidOn(const Component& handler) const;
  // Whether the last tap ended a moment ago and was near this pixel, but neither on this handler, nor on one
  // that lies on it or below it.
  bool HasJustTappedAnother(const Component& handler, const glm::vec2& pixel) const;
  // Fingers that came down on one of them have nothing more to do with it.
  void LetGo(const Component& handler);

 private:
  struct Finger {
    Pointer Where;
    Ref<SceneObject> Hit;
    // What the finger has come down on.
    Ref<Component> Touched;
    bool IsPressing = false, HasSlid = false;
    Ref<Component> Dragged;
  };

  void Begin(Finger& finger);
  void Move(Finger& finger, const glm::vec2& position);
  void BeginDrag(Finger& finger);
  void Release(Finger& finger);
  void End(Finger& finger, bool isCancelled);
  SceneObject* HitAt(const glm::vec2& position);

  UserInterface& _interface;
  const Clock& _clock;
  std::map<int, Finger> _fingers;
  Finger _lastTap;
  double _lastTapTime = 0;
};

}  // namespace Engine
