#pragma once

#include <map>

#include "Engine/Core/Ref.h"
#include "Engine/Input/Touches.h"
#include "Engine/Scene/SceneObject.h"
#include "Engine/Ui/TouchHandlers.h"

namespace Engine {

class UserInterface;

// The handler that is pressed when the object is hit, or null.
Component* FindPressHandler(const SceneObject* hit);

// Each finger is a pointer of its own, so that buttons work while another finger steers. A finger that moves
// more than a little takes its press away from the button, if there is something to drag. One that moves far
// presses nothing in any case, also if it comes back: it wanted to steer.
class Pointers {
 public:
  explicit Pointers(UserInterface& userInterface) : _interface(userInterface) {}

  // `unit` is the length of a unit of a canvas, in pixels.
  void Follow(const Touch& touch, float unit);
  // Whether a finger is still where it came down on this handler, on one that lies on it or on one below it.
  // A press that was not taken counts as well.
  bool IsTouched(const Component& handler) const;
  // Whether the last touch came down at this place, too, but on something else. Who taps on there does not
  // mean what has come up since.
  bool IsTappingOn(const Component& handler, const glm::vec2& place) const;
  // Whoever is pressing one of them does so no more.
  void LetGo(const Component& handler);

 private:
  struct Finger {
    Pointer Where;
    Ref<SceneObject> Hit;
    // What the finger has come down on, until it has left that.
    Ref<Component> Touched;
    bool IsPressing = false;
    Ref<Component> Dragged;
  };

  void Begin(Finger& finger);
  void Move(Finger& finger, const glm::vec2& position, float unit);
  void BeginDrag(Finger& finger);
  // The finger has nothing more to do with what it came down on.
  void Leave(Finger& finger);
  void Release(Finger& finger);
  void End(Finger& finger, bool isCancelled);
  SceneObject* HitAt(const glm::vec2& position);

  UserInterface& _interface;
  std::map<int, Finger> _fingers;
  // The last one that came down.
  Finger _last;
  float _unit = 1;
};

}  // namespace Engine
