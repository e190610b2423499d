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
// more than a little takes its press away from the button, if there is something to drag.
class Pointers {
 public:
  explicit Pointers(UserInterface& userInterface) : _interface(userInterface) {}

  // `reach` is how far a finger may move and still press, in pixels.
  void Follow(const Touch& touch, float reach);

 private:
  struct Finger {
    Pointer Where;
    Ref<SceneObject> Hit;
    Ref<Component> Pressed;
    Ref<Component> Dragged;
  };

  void Begin(Finger& finger);
  void Move(Finger& finger, const glm::vec2& position, float reach);
  void BeginDrag(Finger& finger);
  void End(Finger& finger, bool isCancelled);
  SceneObject* HitAt(const glm::vec2& position);

  UserInterface& _interface;
  std::map<int, Finger> _fingers;
};

}  // namespace Engine
